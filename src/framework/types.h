// The framework's components that templates can name.
#pragma once

namespace engine {
class ComponentTypes;
}

void registerFrameworkTypes(engine::ComponentTypes& types);
