// The engine's own components under the tags that templates use.
#pragma once

namespace engine {

class ComponentTypes;
void registerEngineTypes(ComponentTypes& types);

}  // namespace engine
