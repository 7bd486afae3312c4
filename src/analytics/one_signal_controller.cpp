#include "one_signal_controller.h"

#include "backend/environment.h"
#include "engine/scene/prefab.h"
#include "outside_services.h"

namespace Orvane {
COMPONENT(OneSignalController)

void OneSignalController::Initialize() { OutsideServices::Get().push.Initialize(Environment::Get().pushAppId); }
}
