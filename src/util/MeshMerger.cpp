/*
 * Joins several triangle meshes into one vertex list and one index list, and paints them with a
 * shared picture. Regist fills both lists and has to run again after a mesh changes, as Draw only
 * reads them. Vertices stay in their piece's own space, so Draw places them by where that piece's
 * object is now.
 */
#include "util/MeshMerger.h"

#include "engine/Canvas.h"
#include "engine/Picture.h"

COMPONENT(MeshFilter)
COMPONENT(MeshMerger)

void MeshMerger::Regist(const std::vector<Link<MeshFilter>>& comps) {
    meshFilters = meshFilters.empty() ? comps : meshFilters;
    merged.clear();
    indices.clear();
    for (std::size_t bone = 0; bone < meshFilters.size(); bone++) {
        // After a piece of 4 vertices, the next one's triangle 0, 1, 2 is stored as 4, 5, 6.
        const int offset = int(merged.size());
        // A missing piece adds no vertices but still uses up its number, so `bone` remains a place
        // in meshFilters.
        const Mesh none, &mesh = meshFilters[bone] ? meshFilters[bone]->mesh : none;
        for (std::size_t i = 0; i < mesh.vertices.size(); i++) {
            merged.push_back({mesh.vertices[i], i < mesh.uv.size() ? mesh.uv[i] : Vec2(0, 0), int(bone)});
        }
        for (const int index : mesh.triangles) {
            indices.push_back(offset + index);
        }
    }
}

void MeshMerger::Draw(View& view) {
    const PictureRef& picture = material.picture;
    for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
        ::Vertex corners[3];
        bool whole = true;
        for (std::size_t c = 0; c < 3; c++) {
            // A negative index becomes a huge one here and fails the range test, which drops its
            // triangle.
            const std::size_t index = std::size_t(indices[i + c]);
            const auto* bone = index < merged.size() ? meshFilters[std::size_t(merged[index].bone)].get() : nullptr;
            whole = whole && bone;
            if (bone) {
                const Vertex& from = merged[index];
                corners[c].at = view.On(bone->object().world()).At(from.at);
                corners[c].rgba = Packed(Color().WithAlpha(view.alpha));
                corners[c].uv = picture ? picture->uvTop + (picture->uvBottom - picture->uvTop) * from.uv : Vec2(0, 0);
            }
        }
        if (whole) {
            view.canvas.AddPolygon(picture ? picture->texture.get() : nullptr, Blend::Normal, corners);
        }
    }
}
