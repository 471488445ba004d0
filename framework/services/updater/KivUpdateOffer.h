#pragma once
#include "engine/core/World.h"

/// Whoever follows a link that only a newer version knows is offered that version.
class KivUpdateOffer : public Tracked {
public:
    /// The store's page where the backend names none.
    static constexpr char KivoURL[] = "https://kivo.example";

    KivUpdateOffer();

private:
    void Offer();
    void Answered(bool isWanted);
    void GateAnswered(bool isAdult);
};
