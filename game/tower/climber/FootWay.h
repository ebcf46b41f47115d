// Which way the eye looks for somebody on foot at a tower, so that he gets where he is led by running straight ahead.
#pragma once

struct FootWay {
    enum class View {
        Yard,      // straight to his goal
        ToStall,   // over the flower beds that lie before it
        FromStall, // back to the ladder or on to another one, past what stands beside it
        Past,      // what stands right before him: first to its side
        Beside,    // the tower: first to its front
        Behind,    // it: first to its next corner
    };
    View view = View::Yard;
    float ahead = 0; // degrees in which he runs

    // Places are metres from the middle of the tower's roof.
    static FootWay To(vec3 goal, vec3 here, bool isLadder);
    bool isRound() const { return view >= View::Past; }           // the way on is shown from there
    bool isAlongTower() const { return view >= View::FromStall; } // which holds up whoever runs aslant
};
