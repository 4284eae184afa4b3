#include "data/Mst_Cat.h"

#include "data/Mst_Srv.h"

void Mst_Cat::Deliver(const Mst_Srv& row) { row.Fill(*this, 7); }       // name to atlas
std::string Mst_Cat::GetName(LocalizationCustom::LocalizeType channel) const {
    return LocalizationSrv::GetOr(name, channel);
}
