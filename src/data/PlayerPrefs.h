// Values beside the databases: lists of texts, and whole records as enciphered texts.
#pragma once

#include "engine/Json.h"
#include "engine/Preferences.h"
#include "engine/Reflect.h"
#include "util/Debug.h"
#include "util/Security.h"

#include <optional>
#include <string>
#include <vector>

namespace Velmora::Basic::Data {
// A list of texts under one key, joined by a separator that is kept beside it.
class PlayerPrefs {
public:
    static std::string Save(const std::string& key, const std::string& separator, const std::vector<std::string>& texts);
    static std::vector<std::string> Load(const std::string& key);         // empty when nothing is stored
};

// A record (a type with FIELDS) under one key. Commit writes all of them to the disk.
class Serialize {
public:
    template <Described T> static void Save(const std::string& key, const T& record) {
        Preferences::SetText(key, Security::EncryptString(ToJson(record).Write()));
    }
    template <Described T> static std::optional<T> Load(const std::string& key) {      // none when nothing is stored
        if (!Preferences::Has(key)) {
            return {};
        }
        T record;
        FromJson(Json::Parse(Security::DecryptString(Preferences::GetText(key))), record);
        return record;
    }
    static void Commit() { Preferences::Save(); }
};
}
