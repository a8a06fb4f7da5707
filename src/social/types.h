// The components of this folder, by the names that templates use.
#pragma once

namespace engine {
class ComponentTypes;
}

void registerSocialTypes(engine::ComponentTypes& types);
