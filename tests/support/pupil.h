// What a player does who goes along with the tutorial, by touch alone. What cannot be done throws.
#pragma once

namespace Orvane {

class DialogModel;

void AnswerLine();      // presses what is lit, or else taps the text
void FollowDialogue();  // to its end
void DoTheDash(float degrees);
void CloseByTouch(const DialogModel& dialog);
}
