/*
 * Edits the paint properties of one chosen drawer in place and mirrors them on the toggles and
 * labels of a menu. Changes that decide which controls are seen end in Show, which reads
 * everything back from the brush; the plain switches only write to it. At each update the menu
 * hands its statistic to the painting and prints the result beside the locked ids.
 */
#include "BrushMenu.h"
#include "engine/data/Describe.h"
#include "game/painting/DrawOverStatistics.h"

namespace Kiv::Painting::Examples {

COMPONENT(Menu);

// Keeps true once a pixel has changed, until StartDrawCall clears it. Only one old value is
// stored, so RecordPixel must have run for this same pixel just before.
void Statistic::UpdatePixel(Texel after) { Drawing = Drawing || !AreAlike(_before, after); }

void Menu::NextDrawer() {
    // The list must not be empty, as the remainder divides by its size.
    _drawer = (_drawer + 1) % _drawers.size();
    Show();
}

void Menu::NextType() {
    // Relies on Fill being the last type: the step after it gives 0, the first one.
    Brush().drawingType = DrawingType((int(Brush().drawingType) + 1) % (int(DrawingType::Fill) + 1));
    Show();
}

void Menu::SetUseCustomColor(bool isOn) {
    Brush().SetCustomColor(isOn);
    Show();
}

void Menu::SetCustomColor(Color color) { Brush().SetCustomColor(Brush().UseCustomColor(), color); }
// Flips one bit and leaves the others: a mask of 15 with channel 4 becomes 11, and 15 again the
// next time.
void Menu::SwitchChannel(int channel) { Brush().SetChannelMask(ChannelMask(int(Brush().GetChannelMask()) ^ channel)); }

void Menu::AddBrush(Ref<Texture> stamp) {
    Drawer().AddNewPaintProperties();
    // Goes to the brush that the drawer gives out once the new one is added, so the order matters.
    ApplyStamp(stamp);
    Show();
}

void Menu::SetListed(bool isListed) {
    // Erased in both cases, so a drawer listed twice still has one entry, at the end of the list.
    std::erase(_targetPainting->PaintingDrawers, _drawers[_drawer]);
    if (isListed) _targetPainting->PaintingDrawers.push_back(_drawers[_drawer]);
}

void Menu::Show() {
    const PaintProperties& brush = Brush();
    const DrawingType type = brush.drawingType;
    _drawerName->Set(Drawer().Object().name);
    _typeName->Set(ToText(type));
    _stamps->SetActive(type != DrawingType::Fill);
    _line->Object().SetActive(type != DrawingType::Stamp && type != DrawingType::Fill);
    _useColor->Object().SetActive(type != DrawingType::Fill);
    _colors->SetActive(type == DrawingType::Fill || brush.UseCustomColor());
    // The first toggle stands for all of them: their common parent is hidden, so there must be at
    // least one.
    _channels.front()->Object().Parent()->SetActive(type == DrawingType::DrawOver);
    _line->SetOn(brush.drawLine);
    _blend->SetOn(brush.alphaBlend);
    _onEmpty->SetOn(brush.drawOnEmpty);
    _useColor->SetOn(brush.UseCustomColor());
    // Toggle i stands for bit 1 << i: the fourth, with i = 3, asks for 8, the opacity.
    for (std::size_t i = 0; i < _channels.size(); ++i) _channels[i]->SetOn(brush.Draws(ChannelMask(1 << i)));
    _listed->SetOn(std::ranges::find(_targetPainting->PaintingDrawers, _drawers[_drawer]) != _targetPainting->PaintingDrawers.end());
}

void Menu::OnUpdate() {
    if (_targetPainting->IsInitialized()) _targetPainting->RegisterStatistic({&_statistic, _statistic});
    std::string info;
    for (const auto& [id, drawer] : PaintingDrawerManager::LockedIds())
        if (drawer) info += std::to_string(id) + ": " + ClassName(typeid(*drawer)) + "\n";
    _info->Set(info + "Drawing new pixels on texture : " + (_statistic.Drawing ? "True" : "False"));
}

}
