/*
 * Draws one reward's icon and outline on a sample tile and lets scale and offset be tried on them.
 * Each try goes to the picture and into the public fields alike, so a slider that changes one
 * value can take the other from there.
 */
#include "CollectionItemTools.h"
#include "engine/data/Describe.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::House {

COMPONENT(CollectionItemTools);

void CollectionItemTools::OnStart() {
    const auto reward = Database::Resource::RewardDatabase()->FindByID(_outfitID);
    const auto show = [&](const VectorImage& icon, const VectorImage& outline) {
        // Only an empty icon gets the placeholder of its type; an empty outline is left to Setup,
        // which then uses the icon.
        const auto other = std::ranges::find(_placeholders, reward.Type, &Database::Base::RewardPlaceholer::Type);
        Setup(icon.empty() && other != _placeholders.end() ? other->VectorGraphic : icon, outline);
    };
    if (reward.Hat) show(reward.Hat->HatIcon, reward.Hat->IconOutline);
    else if (reward.Clothes) show(reward.Clothes->ClothesIcon, reward.Clothes->IconOutline);
}

void CollectionItemTools::Setup(const VectorImage& icon, const VectorImage& outline) {
    _contentSvg->art = icon;
    _outline->art = outline.empty() ? icon : outline;
}

static void Place(SceneObject& picture, float scale, Vec2 offset) {
    picture.scale = Scale(Vec3(scale));
    picture.position = Vec3(offset, 0);
}

void CollectionItemTools::SetScaleAndOffset(float scale, Vec2 offset) { Place(_contentSvg->Object(), IconSizeInUI = scale, IconOffsetInUI = offset); }
void CollectionItemTools::SetOutlineScaleAndOffset(float scale, Vec2 offset) { Place(_outline->Object(), IconOutlineSizeInUI = scale, IconOutlineOffsetInUI = offset); }

}
