// The components of this folder, by the names that templates use.
#pragma once

namespace engine {
class ComponentTypes;
}

void registerEventsTypes(engine::ComponentTypes& types);
