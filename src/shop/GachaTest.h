// The gachas. Nobody can play them yet.
#pragma once

class GachaTest {
public:
    inline static bool TicketUseCollection = false, TicketUseDress = false;      // a ticket pays for the next one
};
