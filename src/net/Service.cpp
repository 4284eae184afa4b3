#include "net/Service.h"

#include "data/Global.h"
#include "net/Post.h"
#include "net/URL.h"

using namespace Velmora::Scenic::WWW::Json;

namespace {
Service::Operation Send(const std::string& url, Service::Callbacks callbacks, FormFields form) {
    auto& [success, failure, finally, owner] = callbacks;
    auto operation =
        JsonManager::Create(url, std::move(success), std::move(failure), std::move(finally), std::move(form));
    owner ? operation->Start(*owner) : operation->Start();
    return operation;
}
}

Service::Operation Service::UpdateUserStatus(Callbacks callbacks, const UserStatus& s) {
    const struct {
        FormField field;
        bool sent = true;
    } rows[] = {
        {{"app_ver", s.appVer}},
        {{"device_id", s.deviceId}},
        {{"country_code", s.country}},
        {{"user_name", s.userName}, !s.userName.empty()},
        {{"user_state01", s.stage}},
        {{"user_state02", std::int64_t(s.playTime)}},
        {{"user_state03", s.eventStars}},
        {{"user_state04", s.star}},
        {{"user_state05", s.level}},
        {{"user_state06", s.appUpdate}},
        {{"user_state07", s.tapPoints}},
        {{"user_state08", s.eventId}, s.eventId >= 1},
        {{"user_state10", s.diamondNum}},
        {{"user_state11", s.coinNum}},
        {{"user_state12", s.trainingLevel}},
        {{"user_state13", s.strokeNum}, s.strokeNum >= 1},
        {{"user_state14", s.eatNum}, s.eatNum >= 1},
        {{"user_achieve", s.userAchieve}},
        {{"user_event", s.userEvent}},
        {{"user_difficult", s.userDifficult}},
        {{"user_items", s.userItems}},
        {{"push_flag", int(s.notificationFlag)}},
        {{"comment", s.comment}},
        {{"extension_floor", s.extensionFloor}},
        {{"icon_id", s.catId}, s.catId >= 1},
        {{"user_level", s.bedId}, s.bedId >= 1},
        {{"user_id", s.userId}, s.userId >= 1},
        {{"question", s.question}, !s.question.empty()},
    };
    FormFields form;
    for (const auto& [field, sent] : rows) {
        if (sent) {
            form.push_back(field);
        }
    }
    return Send(URL::UpdateUserStatus(), std::move(callbacks), std::move(form));
}

Service::Operation Service::UpdateUserStatusDeleteFlg(Callbacks callbacks, const std::string& deviceId, int userId) {
    return Send(URL::UpdateUserStatus(), std::move(callbacks), {{"device_id", deviceId}, {"delete_flg", "0"}, {"user_id", userId}});
}
Service::Operation Service::LoadUserStatusOstrel12(Callbacks callbacks, const std::string& deviceId) {
    return Send(URL::LoadUserStatusJoin(), std::move(callbacks), {{"device_id", deviceId}});
}
Service::Operation Service::DeviceLoadChangeCode(Callbacks callbacks, const std::string& deviceId) {
    return Send(URL::DeviceLoadChangeCode(), std::move(callbacks), {{"device_id", deviceId}});
}
Service::Operation Service::DeviceExecuteDeviceChange(Callbacks callbacks, const std::string& deviceId,
                                                      const std::string& invitationCode,
                                                      const std::string& changeCode) {
    return Send(URL::DeviceExecuteDeviceChange(), std::move(callbacks),
                {{"device_id", deviceId}, {"invitation_code", invitationCode}, {"change_code", changeCode}});
}

void Service::InsertUserAction(FormFields action) {
    action.insert(action.begin(), {"device_id", Global::deviceId});
    action.push_back({"app_ver", Post::AppVer()});
    Send(URL::InsertUserAction(), {}, std::move(action));
}
