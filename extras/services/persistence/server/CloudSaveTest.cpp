#include "services/persistence/server/CloudSaveTest.h"

#include "engine/reflect/Describe.h"
#include "services/persistence/server/Client.h"

namespace Corvane {

DESCRIBE(CloudSaveTest) {
  type.Method<&CloudSaveTest::Upload>("Upload");
  type.Method<&CloudSaveTest::Download>("Download");
}

void CloudSaveTest::Upload() { Server::Client::Instance().CloudSave().Upload(); }
void CloudSaveTest::Download() { Server::Client::Instance().CloudSave().Download(); }

}  // namespace Corvane
