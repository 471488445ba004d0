#pragma once
#include <boost/describe/class.hpp>
#include <string>
#include <vector>

/// What the whole game agrees on: assets/project.json.
struct Project {
    std::string title, identifier, version, language = "English";
    std::string start;                                  ///< the scene that opens first
    std::vector<std::string> scenes;                    ///< by number
    std::vector<std::string> layers{"Default"};         ///< by number, "" where there is none; 32 at most
    std::vector<std::string> drawingLayers{"Default"};  ///< far to near
    std::vector<std::vector<std::string>> apart;        ///< pairs of layers whose things pass through each other
    BOOST_DESCRIBE_CLASS(Project, (), (title, identifier, version, language, start, scenes, layers, drawingLayers, apart), (), ())
};
