#include "stage/StageMapData.h"

#include "engine/Files.h"
#include "engine/Json.h"

const StageMapData& StageMapData::Get() {
    static const StageMapData map = [] {
        StageMapData read;
        FromJson(Json::Parse(Files::Read(Files::contentFolder() + "/map.json").value_or("{}")), read);
        return read;
    }();
    return map;
}
