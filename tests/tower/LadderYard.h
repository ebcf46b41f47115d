// A ladder of 60 m before a tower, which leads onto its roof.
#pragma once
#include <string>

inline const std::string ladderYard = R"(
    /Ground: { layer: Ground, BoxCollider: { center: [0, -1, 0], size: [80, 2, 80] } }
    /Tower: { layer: Ground, position: [0, 30, 17], BoxCollider.size: [10, 60, 10] }
    /Zone: {
        position: [0, 0, 17], BoxCollider: { center: [0, 30.35, -5.35], size: [2, 60.7, 0.3], trigger: true }
        LadderZone: { ladderTopMarker: /LadderTop, ladderWidth: 1 }
    }
    /LadderTop: { position: [0, 59.95, 13] }
)";
