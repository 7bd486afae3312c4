// For what nothing else may fail with, such as drawing a screen anew after a payment, or what only shows a stage: a
// failure is only reported.
//
//   Attempt("the shop's redraw", [=] { shop->UpdateView(); });
#pragma once
#include "task.h"

namespace Orvane::inline Engine {

template <class Call> void Attempt(std::string_view work, Call call) {
    try {
        call();
    } catch (...) {
        ReportFailure(std::current_exception(), work);
    }
}
}
