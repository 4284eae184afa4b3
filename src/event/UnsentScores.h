// Scores on their way to the server. Each is kept, over restarts too, until the server has taken it, and goes there again as it
// was: with the moment at which it was played, by which the server knows one that it has already.
#pragma once

#include "net/JsonOperation.h"

namespace UnsentScores {
void Send(const std::string& url, const FormFields& form);     // now, and until it has arrived
void SendAgain();                                              // those that are left over
int count();
}
