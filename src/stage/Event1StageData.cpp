#include "stage/Event1StageData.h"

#include "engine/Csv.h"
#include "engine/Files.h"
#include "stage/StageFormat.h"

#include <array>

const std::vector<std::string>& Event1StageData::GetEventData() {
    static const auto tables = [] {
        std::array<std::vector<std::string>, 5> all;
        for (std::size_t number = 0; number < all.size(); number++) {
            std::string path = Files::contentFolder() + "/stages/Event1Data" + std::to_string(number) + ".csv";
            for (const auto& row : Files::Exists(path) ? ReadCsv(*Files::Read(path)) : std::vector<std::vector<std::string>>()) {
                all[number].insert(all[number].end(), row.begin(), row.end());
            }
        }
        return all;
    }();
    bool known = EventDataNo > 0 && EventDataNo < int(tables.size());
    return tables[known ? std::size_t(EventDataNo) : 0];
}
int Event1StageData::stageTotal() { return int(GetEventData().size()) / StageFormat::Total; }
