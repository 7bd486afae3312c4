// The base of components with work that goes on over many frames.
//
//   enabled.Start([this] { return Blink(); });   // ends when the component is switched off
//   life.Start([this] { return Grow(); });       // ends when it is destroyed
//
// What must finish is a Task; whoever does not wait for it just lets go, and a failure is logged. A call from another
// thread comes through Answers::Get().Post, one after a while through After.
#pragma once
#include "engine/scene/component.h"

namespace Orvane {
using TaskBehaviour = Component;
}
