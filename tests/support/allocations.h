#pragma once
// How often this thread has asked for memory so far: for tests of what must run without.
long CountAllocations();
