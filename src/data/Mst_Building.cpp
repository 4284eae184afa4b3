#include "data/Mst_Building.h"

#include "data/Mst_Srv.h"

Mst_Building::Mst_Building(const Mst_Srv& row) { row.Fill(*this); }
std::string Mst_Building::GetName(LocalizationCustom::LocalizeType channel) const {
    return LocalizationSrv::GetOr(name, channel);
}
