/*
 * Merges a piece of four corners with one of three and checks that the second's triangle 0, 1, 2
 * becomes 4, 5, 6, moved by the first's four vertices.
 */
#include "Game.h"

#include "util/MeshMerger.h"

TEST(MeshMerger, KeepsEachPieceOnItsObject) {
    std::vector<Link<MeshFilter>> pieces;
    for (const int corners : {4, 3}) {
        auto& piece = SceneObject::Create("piece").AddComponent<MeshFilter>();
        piece.mesh.vertices.resize(std::size_t(corners));
        piece.mesh.triangles = {0, 1, 2};
        pieces.push_back(piece);
    }
    auto& merged = SceneObject::Create("whole").AddComponent<MeshMerger>();
    merged.Regist(pieces);
    EXPECT_EQ(merged.vertices().size(), 7u);
    EXPECT_EQ(merged.triangles(), std::vector({0, 1, 2, 4, 5, 6}));
    // Vertex 4 is the first of the second piece.
    EXPECT_EQ(merged.vertices()[4].bone, 1);
    merged.Regist({pieces[0]});                      // what the scene has set goes before
    EXPECT_EQ(merged.vertices().size(), 7u);
}
