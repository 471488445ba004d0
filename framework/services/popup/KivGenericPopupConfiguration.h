#pragma once
#include <boost/describe/enum.hpp>
#include <string>

/// Who looks over the top of a pop-up.
enum class HeaderIcons { None, Kivo_Jolly, Kivo_Smile, Kivo_Wave, Kivo_PointAt, Kivo_Mibu_Wave, Mibu_Annoyed, Mibu_Happy, Mibu_RedHat, Mibu_Smile };
BOOST_DESCRIBE_ENUM(HeaderIcons, None, Kivo_Jolly, Kivo_Smile, Kivo_Wave, Kivo_PointAt, Kivo_Mibu_Wave, Mibu_Annoyed, Mibu_Happy, Mibu_RedHat, Mibu_Smile)

enum class PopupConfigurationType { Default, Custom };

/// What a pop-up says. Without a text for the left button it has only the right one.
struct KivGenericPopupBaseConfiguration {
    virtual ~KivGenericPopupBaseConfiguration() = default;
    virtual PopupConfigurationType ConfigurationType() const = 0;

    std::string MessageText, LeftButtonText, RightButtonText, WatermarkText;
    bool IsScalable;                                ///< as high as its text needs; else always the same
    bool IsTransparent;                             ///< shows more of what is behind
    bool EndsSomething = false;                     ///< the right button does: then the left one is the green one

protected:
    using Text = const std::string&;
    KivGenericPopupBaseConfiguration(Text message, Text right, Text left, Text watermark, bool isScalable, bool isTransparent)
        : MessageText(message), LeftButtonText(left), RightButtonText(right), WatermarkText(watermark), IsScalable(isScalable), IsTransparent(isTransparent) {}
};

struct KivGenericPopupConfiguration : KivGenericPopupBaseConfiguration {
    KivGenericPopupConfiguration(Text message, Text right, HeaderIcons header, Text watermark, bool isScalable, bool isTransparent)
        : KivGenericPopupConfiguration(message, right, "", header, watermark, isScalable, isTransparent) {}
    KivGenericPopupConfiguration(Text message, Text right, Text left, HeaderIcons header, Text watermark, bool isScalable, bool isTransparent)
        : KivGenericPopupBaseConfiguration(message, right, left, watermark, isScalable, isTransparent), HeaderIcon(header) {}
    PopupConfigurationType ConfigurationType() const override { return PopupConfigurationType::Default; }

    HeaderIcons HeaderIcon;
};

/// Shows a template at its top, by name, in place of one of the pictures.
struct KivGenericPopupCustomConfiguration : KivGenericPopupBaseConfiguration {
    KivGenericPopupCustomConfiguration(Text message, Text right, Text header, Text watermark, bool isScalable, bool isTransparent)
        : KivGenericPopupCustomConfiguration(message, right, "", header, watermark, isScalable, isTransparent) {}
    KivGenericPopupCustomConfiguration(Text message, Text right, Text left, Text header, Text watermark, bool isScalable, bool isTransparent)
        : KivGenericPopupBaseConfiguration(message, right, left, watermark, isScalable, isTransparent), CustomHeaderIconResourcesPath(header) {}
    PopupConfigurationType ConfigurationType() const override { return PopupConfigurationType::Custom; }

    std::string CustomHeaderIconResourcesPath;
};
