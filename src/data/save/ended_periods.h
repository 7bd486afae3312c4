// What the calendar has ended: the season pass of a month, an event, the tasks of a day. A wrong clock ends them too
// early. So the save keeps the last ones of each kind, and takes them up again when their time is back.
//
//   if (!EndedPeriods::Turn("daily tasks", yesterday, today, tasks)) tasks = NewTasks();
#pragma once
#include "engine/base/json.h"

namespace Orvane {

struct EndedPeriod {
    std::string kind;
    int number = 0;
    DateTime lastSeen;  // the player in it
    JsonText record;

    FIELDS(kind, number, lastSeen, record)
};
}

namespace Orvane::EndedPeriods {

// Periods are numbered from 1: months, events, days. 0 and less stand for none.
void Keep(std::string_view kind, int number, JsonText record);
JsonText Find(std::string_view kind, int number);  // empty: none is kept

// The clock has only been put back over the beginning of `present`, which therefore goes on.
bool IsStillOn(std::string_view kind, int present, int named);

template <class Record> bool TakeUp(std::string_view kind, int number, Record& record) {
    JsonProblems problems;
    return FromJson(Find(kind, number), record, problems);
}

// Puts the record of `from` away for that of `to`. False: none is kept, and a new one is to begin.
template <class Record> bool Turn(std::string_view kind, int from, int to, Record& record) {
    if (from == to) return false;
    JsonText next = Find(kind, to);
    if (from > 0) Keep(kind, from, ToJson(record));
    JsonProblems problems;
    return FromJson(next, record, problems);
}
}
