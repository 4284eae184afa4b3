#include "server/Ask.h"

#include <curl/curl.h>
#include <gtest/gtest.h>

namespace served {
Got Ask(const std::string& url, const Form& form, double seconds) {
    CURL* curl = curl_easy_init();
    Got got;
    std::string body;
    for (const auto& [key, value] : form) {
        char* escaped = curl_easy_escape(curl, value.data(), int(value.size()));
        body += (body.empty() ? "" : "&") + key + "=" + escaped;
        curl_free(escaped);
    }
    curl_easy_setopt(curl, CURLOPT_URL, url.c_str());
    curl_easy_setopt(curl, CURLOPT_PATH_AS_IS, 1L);
    curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, long(seconds * 1000));
    if (!form.empty()) {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(body.size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, body.c_str());
    }
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &got.text);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, +[](char* data, std::size_t, std::size_t size, std::string* text) {
        text->append(data, size);
        return size;
    });
    got.result = curl_easy_perform(curl);
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &got.status);
    curl_easy_cleanup(curl);
    return got;
}

Json Reply(const Server& server, const std::string& path, const Form& form) {
    const Got got = Ask(server.address() + path, form);
    EXPECT_EQ(got.status, 200) << path << ": " << got.text;
    return Json::parse(got.text, nullptr, false);
}

std::string NewPlayer(const Server& server, Form form) {
    form.insert(form.begin(), {"device_id", ""});
    return Reply(server, "/user/updateUserStatus", form)["deviceId"];
}

Caller::Caller(const Server& server, const std::string& name, Form status) : server(server) {
    status.insert(status.begin(), {"user_name", name});
    device = NewPlayer(server, status);
    Reply(server, "/user/updateJoinStatus", {{"device_id", device}, {"building", ""}});
}

Json Caller::operator()(const std::string& path, Form form) const {
    const bool older = path.starts_with("/battle") || path.starts_with("/guild") || path.starts_with("/user/") ||
                       path.starts_with("/Paradise") || path.starts_with("/device");
    form.insert(form.begin(), {older ? "device_id" : "deviceId", device});
    return Reply(server, path, form);
}

}
