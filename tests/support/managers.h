// Makes a manager as a scene would: on a node of its own in the game that is running. Its hooks have run on return.
#pragma once
#include "engine/game_loop.h"

namespace Orvane {

template <class Manager> Manager& MakeManager() {
    auto* node = new Node(TypeName<Manager>(), &GameLoop::Get().Root(), false);
    Manager& made = node->Add(MakeComponent<Manager>());
    node->SetActive(true);
    return made;
}
}
