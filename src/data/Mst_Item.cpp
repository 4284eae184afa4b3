#include "data/Mst_Item.h"

#include "data/Mst_Srv.h"

Mst_Item::Mst_Item(const Mst_Srv& row) { row.Fill(*this); }
std::string Mst_Item::GetName(LocalizationCustom::LocalizeType channel) const {
    return LocalizationSrv::GetOr(name, channel);
}
