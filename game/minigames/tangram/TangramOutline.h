#pragma once
#include "TangramConfiguration.h"

namespace KivoWorld::Playables::CategoryGames::Tangram {

/// A line round the whole picture, as wide in large pictures as in small ones.
class TangramOutline : public Component {
public:
    void ApplyVertexs();
    void AddVertex(const Vec3& point) { _vertexs.push_back(point); }
    /// Through all corners, with further points on long edges.
    static std::vector<Vec3> PointsAlong(const std::vector<Vec3>& corners, float width);

private:
    void OnEnable() override { ApplyVertexs(); }

    Ref<TangramConfiguration> _configuration;
    std::vector<Vec3> _vertexs;
    bool _useSpecialWidth = false;
    float _specialWidth = 0.2f;

    BOOST_DESCRIBE_CLASS(TangramOutline, (Component), (ApplyVertexs), (), (_configuration, _vertexs, _useSpecialWidth, _specialWidth))
};

}
