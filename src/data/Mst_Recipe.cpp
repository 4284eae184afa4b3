#include "data/Mst_Recipe.h"

#include "data/Mst_Srv.h"

Mst_Recipe::Mst_Recipe(const Mst_Srv& row) { row.Fill(*this); }
std::string Mst_Recipe::GetName(LocalizationCustom::LocalizeType channel) const {
    return LocalizationSrv::GetOr(name, channel);
}
