# What the game reads but nobody commits, because it is fetched or made: all of it goes to build/content, which lies over assets/.

set(CONTENT ${CMAKE_BINARY_DIR}/content)
add_custom_target(content ALL)

# Nothing that is compiled needs these packages, so they come meanwhile. A password may be asked for.
set(INSTALLED ${CMAKE_BINARY_DIR}/CMakeFiles/content/packages)
add_custom_command(OUTPUT ${INSTALLED} COMMAND tools/setup tools/content/packages.txt COMMAND ${CMAKE_COMMAND} -E touch ${INSTALLED}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Looking for makers of content" USES_TERMINAL VERBATIM)
add_custom_target(content_packages DEPENDS ${INSTALLED})

# content(NAME [LATER] COMMAND ... [DEPENDS FILE, PROGRAM...]): a maker that writes below ${CONTENT}. It runs again when one of those it
# depends on has changed or is gone. Under sanitizers the program uses the content of the plain build. The game can begin without what is made later.
function(content NAME)
  cmake_parse_arguments(PARSE_ARGV 1 MAKE "LATER" "" "COMMAND;DEPENDS")
  if(SANITIZE)
    return()
  endif()
  set(MADE ${CMAKE_BINARY_DIR}/CMakeFiles/content/${NAME})
  file(CONFIGURE OUTPUT ${MADE}.inputs CONTENT "${MAKE_DEPENDS}" @ONLY)       # Ninja misses no file that is taken away; this one changes then
  add_custom_command(OUTPUT ${MADE} COMMAND ${MAKE_COMMAND} COMMAND ${CMAKE_COMMAND} -E touch ${MADE}
      DEPENDS ${MAKE_DEPENDS} ${MADE}.inputs WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Making ${NAME}" VERBATIM)
  add_custom_target(content_${NAME} DEPENDS ${MADE})
  if(MAKE_COMMAND MATCHES "^(node|make_speech)")            # the other makers need none of them
    add_dependencies(content_${NAME} content_packages)
  endif()
  if(NOT MAKE_LATER)
    add_dependencies(content content_${NAME})
  endif()
endfunction()

file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/CMakeFiles/content)
set(FETCHED ${CMAKE_SOURCE_DIR}/node_modules/.package-lock.json)
add_custom_command(OUTPUT ${FETCHED} COMMAND npm ci COMMAND ${CMAKE_COMMAND} -E touch ${FETCHED}
    DEPENDS ${CMAKE_SOURCE_DIR}/package.json ${CMAKE_SOURCE_DIR}/package-lock.json
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Fetching pictures and fonts" VERBATIM)

# What stands on the menu. Of its pictures come recipes, for who draws below.
set(MENU ${CMAKE_BINARY_DIR}/recipes)
set(MENU_MADE ${CMAKE_BINARY_DIR}/CMakeFiles/content/menu)
file(GLOB_RECURSE ITEMS CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/items/* ${CMAKE_SOURCE_DIR}/assets/recipes/menu/*)
content(menu COMMAND node tools/content/menu.mjs ${CONTENT} ${MENU} DEPENDS tools/content/menu.mjs tools/content/files.mjs ${ITEMS}
    assets/data/MinigamesLoadingAssetsConfig.json)

# English meets its translations: written texts are done then, and spoken ones are recipes for who speaks below.
set(LINES_MADE ${CMAKE_BINARY_DIR}/CMakeFiles/content/languages)
file(GLOB_RECURSE TEXTS CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/languages/*.po ${CMAKE_SOURCE_DIR}/assets/texts/*/English.po
    ${CMAKE_SOURCE_DIR}/assets/items/* ${CMAKE_SOURCE_DIR}/assets/recipes/texts/* ${CMAKE_SOURCE_DIR}/assets/recipes/speech/*)
content(languages COMMAND node tools/content/languages.mjs ${CONTENT} ${MENU} DEPENDS tools/content/languages.mjs tools/content/files.mjs ${TEXTS}
    assets/recipes/spelling.json)

content(pictures COMMAND node tools/art/unpack.mjs ${CONTENT}/art/pictures DEPENDS ${FETCHED} tools/art/unpack.mjs)
file(GLOB_RECURSE DRAWINGS CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/recipes/drawings/*)
content(drawings COMMAND node tools/art/compose.mjs assets/recipes/drawings ${MENU}/drawings ${CONTENT}/art DEPENDS ${MENU_MADE} ${FETCHED} tools/art/compose.mjs tools/art/puppet.mjs ${DRAWINGS})
content(fonts COMMAND node tools/art/fonts.mjs ${CONTENT}/fonts DEPENDS ${FETCHED} tools/art/fonts.mjs)

# Sounds, speech and music are made from the recipes in assets/recipes, each kind by a program of its own.
if(NOT SANITIZE)
  add_library(makers STATIC tools/content/Instruments.cpp tools/content/Ledger.cpp tools/content/Wave.cpp)
  target_link_libraries(makers PUBLIC PkgConfig::sndfile Threads::Threads)
endif()
function(maker NAME)
  add_executable(make_${NAME} tools/content/${NAME}.cpp)
  target_link_libraries(make_${NAME} PRIVATE makers ${ARGN})
  target_link_options(make_${NAME} PRIVATE -s)              # the same program in each folder: what a copied tree has made stays good
endfunction()

# recipes(FOLDER MAKER [LIBRARY...]): the maker tools/content/MAKER.cpp fills build/content/FOLDER from assets/recipes/FOLDER. A maker
# that calls the game's own code names the sources that matter in ${MAKER}_CALLS: other changes of the game make nothing anew.
function(recipes FOLDER MAKER)
  if(SANITIZE)
    return()
  endif()
  maker(${MAKER} ${ARGN})
  file(GLOB_RECURSE RECIPES CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/recipes/${FOLDER}/*)
  content(${FOLDER} COMMAND make_${MAKER} assets/recipes/${FOLDER} ${CONTENT}/${FOLDER} DEPENDS make_${MAKER} ${${MAKER}_CALLS} ${RECIPES})
endfunction()

recipes(sounds effects)
recipes(music tunes)
file(GLOB_RECURSE banks_CALLS CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/game/minigames/synth/bank/*)
list(APPEND banks_CALLS ${CMAKE_BINARY_DIR}/CMakeFiles/content/sounds)      # some instruments are made of sounds
recipes(banks banks rooms)                                  # it reads them as the game will

# Each language speaks for itself. English must be there; tools/speak makes the others when the game is to speak them, but for those that
# tests listen to.
if(NOT SANITIZE)
  maker(speech -lHTSEngine -lespeak-ng PkgConfig::glib-2.0)
  file(GLOB SPEAKERS CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/content/voices/*.cpp)
  target_sources(make_speech PRIVATE ${SPEAKERS})
  # Clearer voices, if tools/voices has installed them.
  find_library(PICO ttspico)
  find_file(JAPANESE_VOICE nitech_jp_atr503_m001.htsvoice PATHS /usr/share/hts-voice/nitech-jp-atr503-m001)
  if(PICO)
    target_link_libraries(make_speech PRIVATE ${PICO})
    target_compile_definitions(make_speech PRIVATE WITH_PICO)
  endif()
  if(JAPANESE_VOICE)
    target_compile_definitions(make_speech PRIVATE "JAPANESE_VOICE=\"${JAPANESE_VOICE}\"")
  endif()
  add_custom_target(speech_of_tests ALL)
  foreach(LANGUAGE English ChineseSimplified French German Japanese Russian Spanish)
    set(WHEN LATER)
    if(LANGUAGE STREQUAL English)
      set(WHEN)
    endif()
    content(speech_${LANGUAGE} ${WHEN} COMMAND make_speech ${MENU}/speech/${LANGUAGE} ${CONTENT}/speech/${LANGUAGE} DEPENDS make_speech ${LINES_MADE})
    add_dependencies(speech_of_tests content_speech_${LANGUAGE})
  endforeach()
endif()

# Videos are played scenes. They are made again when a recipe or one of those scenes changes, not whenever the game does.
if(NOT SANITIZE)
  program(make_videos tools/content/videos.cpp)
  target_link_libraries(make_videos PRIVATE makers)
  file(GLOB_RECURSE FILMS CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/recipes/videos/* ${CMAKE_SOURCE_DIR}/assets/*/films/*)
  content(videos COMMAND ${CMAKE_COMMAND} -E env LP_NUM_THREADS=1 $<TARGET_FILE:make_videos> assets/recipes/videos ${CONTENT}/videos DEPENDS ${FILMS})
  add_dependencies(content_videos content_pictures content_drawings content_fonts content_sounds content_speech_English content_music)
endif()

# Says what is heard in a scene, and how loud.
if(NOT SANITIZE)
  program(listen EXCLUDE_FROM_ALL tools/content/listen.cpp)
  target_link_libraries(listen PRIVATE makers)
endif()

# Plays a song with a bank of instruments into a WAV file.
program(render_song EXCLUDE_FROM_ALL tools/content/render.cpp)
