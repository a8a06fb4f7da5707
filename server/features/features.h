// All features whose requests the server answers.
#pragma once

namespace server {

class Realm;

void addFeatures(Realm& realm);

}  // namespace server
