#pragma once
#include "engine/render/MeshRenderer.h"
#include "utility/meshes/pipes/PipeMesh.h"

namespace ElbrinExtra::PipeMesh {

/// A pipe that trembles and grows by chance.
class TestPipeMesh : public engine::Component {
  DESCRIBED(TestPipeMesh, engine::Component)
 public:
  PipeMeshConfig config;
  RawPipePath rawPath;
  bool autoRefresh = false;         // each frame it looks as `rawPath` says
  int randomizeFrameInterval = 10;  // frames between two changes
  float addPointChance = 0.001f;    // that such a change adds a point
  int maxPointsChangePerFrame = 5;

  engine::Mesh* Mesh() const { return mesh_.get(); }
  PipePath* Path() const { return path_.get(); }
  ElbrinExtra::PipeMesh::PipeMesh* PipeMesh() const { return pipeMesh_.get(); }
  void AddPoint();
  void Refresh();
  void WriteMesh();

  void OnEnable() override;
  void OnFrame() override;
  void OnDisable() override;

 private:
  void Randomize();

  engine::Ref<engine::MeshRenderer> renderer_;
  std::shared_ptr<engine::Mesh> mesh_;
  std::shared_ptr<PipePath> path_;
  std::shared_ptr<ElbrinExtra::PipeMesh::PipeMesh> pipeMesh_;
};

}  // namespace ElbrinExtra::PipeMesh
