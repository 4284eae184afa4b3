#include "net/Resources.h"

#include <map>

COMPONENT(ResourcesManager, wakeOrder = -100)

namespace {
std::map<std::string, PictureRef> cache;
}

PictureRef Resources::Load(const std::string& path, bool honourStop) {
    if (auto found = cache.find(path); found != cache.end()) {
        return found->second;
    }
    return honourStop && LoadStop ? nullptr : cache[path] = FindPicture(path);
}
void Resources::CleanCache() { cache.clear(); }
