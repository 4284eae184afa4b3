// Free shapes of triangles, and one picture put together from several of them: each piece stays with the object that it
// came from, while all are drawn as one.
#pragma once

#include "engine/Drawing.h"
#include "engine/Material.h"

struct Mesh {
    std::vector<Vec2> vertices, uv;                  // uv: of the whole picture, 0 to 1 from its upper left corner
    std::vector<int> triangles;                      // three vertices each
    FIELDS(Mesh, vertices, uv, triangles)
};

class [[maybe_unused]] MeshFilter : public Component {
public:
    Mesh mesh;
    FIELDS(MeshFilter, mesh)
};

class [[maybe_unused]] MeshMerger : public Drawable {
public:
    std::vector<Link<MeshFilter>> meshFilters;
    Material material;
    void Regist(const std::vector<Link<MeshFilter>>& comps); // those of the scene go before `comps`

    struct Vertex {
        Vec2 at, uv;
        int bone;                                    // which piece it hangs on
    };
    const std::vector<Vertex>& vertices() const { return merged; }
    const std::vector<int>& triangles() const { return indices; }

    FIELDS(MeshMerger, meshFilters, material)

private:
    void Draw(View& view) override;
    std::vector<Vertex> merged;
    std::vector<int> indices;
};
