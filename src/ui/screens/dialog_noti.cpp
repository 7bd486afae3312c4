#include "dialog_noti.h"

namespace Orvane {
COMPONENT(DialogNoti)
}
