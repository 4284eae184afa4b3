// An advert that an outside network sends for a window of the game's own: what it says, its pictures, its film, where it leads, and
// whom to tell that it was seen. All of it is strangers' input.
#pragma once

#include "engine/Device.h"
#include "engine/Reflect.h"

#include <optional>
#include <string>
#include <vector>

namespace NativeAds {
struct ImageModel { int id = 0; std::string type; int width = 0, height = 0; std::string data; FIELDS(ImageModel, id, type, width, height, data) };
struct VideoModel { int id = 0; std::string type; int width = 0, height = 0; std::string data; FIELDS(VideoModel, id, type, width, height, data) };
struct TextModel { int id = 0; std::string type, data; FIELDS(TextModel, id, type, data) };
struct ActionModel { int id = 0; std::string type, data; FIELDS(ActionModel, id, type, data) };
struct TrackerModel { int id = 0; std::string type, data; FIELDS(TrackerModel, id, type, data) };

struct AssetsModel {
    std::vector<ImageModel> Image;
    std::optional<VideoModel> Video;
    std::vector<TextModel> Text;
    FIELDS(AssetsModel, Image, Video, Text)
};
struct ActionsModel { std::optional<ActionModel> Action; FIELDS(ActionsModel, Action) };
struct TrackersModel { std::vector<TrackerModel> Tracker; FIELDS(TrackersModel, Tracker) };
struct AdModel {
    std::optional<AssetsModel> Assets;
    ActionsModel Actions;
    TrackersModel Trackers;
    FIELDS(AdModel, Assets, Actions, Trackers)
};
struct NastModel { std::optional<AdModel> Ad; FIELDS(NastModel, Ad) };

// None, and a line in the log, for what isn't such an advert or has no film.
std::optional<NastModel> Convert(const std::string& xml);

// What the network is asked, so that it knows the game and the phone.
std::string Address(const std::string& base, const std::string& sdkKey, const Device::Facts& phone, Reachability reachability);
}
