#include "net/URL.h"

#include "engine/Device.h"

#include <sstream>

namespace Velmora::Scenic::WWW::Json {
void URL::hosts(const std::string& addresses) {
    std::istringstream words(addresses);
    std::string last;
    for (std::string& one : host) {
        if (std::string address; words >> address) {
            last = address.find("://") == std::string::npos ? "https://" + address : address;
            last.erase(last.find_last_not_of('/') + 1);
        }
        one = last;
    }
}

std::string URL::StoreURL() { return "market://details?id=" + Device::Current().facts().package; }
}
