// A score event comes again every week: six days of playing, one of rest, in which the next one can be seen already.
#pragma once

#include "server/Call.h"

namespace standin {

constexpr std::time_t DaySeconds = 86400;

struct Season {
    std::int64_t number;            // 0 runs on the first day
    std::time_t begin, end;

    static Season Of(const Call& call, std::int64_t number) {
        const std::time_t begin = call.start + (7 * number - 2) * DaySeconds;
        return {number, begin, begin + 6 * DaySeconds};
    }
    static Season At(const Call& call, std::time_t time) {
        const std::time_t since = time - (call.start - 2 * DaySeconds);
        return Of(call, since >= 0 ? since / (7 * DaySeconds) : -1);
    }
    static Season Latest(const Call& call) { return At(call, call.now); }
};

}
