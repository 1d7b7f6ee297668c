# The player's packaged files, rendered from content/. A folder is rendered anew when a file in it, or the way in which
# it is done, has changed; a new build of the engine alone does not count.
file(GLOB BUILDER_SOURCES CONFIGURE_DEPENDS tools/packages/*.cpp tools/packages/*.h)
list(FILTER BUILDER_SOURCES EXCLUDE REGEX "/main\\.cpp")
add_library(packaging OBJECT ${BUILDER_SOURCES})
target_link_libraries(packaging PUBLIC engine)
add_executable(package-builder tools/packages/main.cpp)
target_link_libraries(package-builder PRIVATE engine packaging)
set(WAY_OF_RENDERING ${BUILDER_SOURCES}
  ${PROJECT_SOURCE_DIR}/src/engine/graphics/Atlas.h ${PROJECT_SOURCE_DIR}/src/engine/storage/Bundle.h)

# Programs look for it beside themselves. Those of a host app lie at the top of its build, if it sets no other place.
if(NOT COURSEWARE_PROGRAMS)
  set(COURSEWARE_PROGRAMS ${CMAKE_RUNTIME_OUTPUT_DIRECTORY})
endif()
if(NOT COURSEWARE_PROGRAMS)
  set(COURSEWARE_PROGRAMS ${CMAKE_BINARY_DIR})
endif()
set(ASSETS "${COURSEWARE_PROGRAMS}/courseware!assets")
set(RUN_BUILDER ${CMAKE_COMMAND} -E env ASAN_OPTIONS=detect_leaks=0 $<TARGET_FILE:package-builder>)
file(MAKE_DIRECTORY ${PROJECT_BINARY_DIR}/rendered)

file(GLOB_RECURSE CONTENT_FILES RELATIVE ${PROJECT_SOURCE_DIR}/content CONFIGURE_DEPENDS content/*)
if(SANITIZE)
  list(REMOVE_ITEM CONTENT_FILES gameconfig) # the tests have servers of their own
endif()
set(CONTENT_FOLDERS)
foreach(FILE ${CONTENT_FILES})
  get_filename_component(FOLDER "${FILE}" DIRECTORY)
  if(NOT FOLDER)
    set(FOLDER .)
  endif()
  list(APPEND CONTENT_FOLDERS "${FOLDER}")
endforeach()
list(REMOVE_DUPLICATES CONTENT_FOLDERS)

# The names stand in the commands, so that they run again when one is gone.
set(CONTENT_DONE)
foreach(FOLDER ${CONTENT_FOLDERS})
  string(REPLACE "/" "-" NAME "${FOLDER}")
  set(DONE "rendered/${NAME}.done")
  file(GLOB SOURCES LIST_DIRECTORIES false "content/${FOLDER}/*")
  set(NAMED_IN_THEM)
  if(FOLDER STREQUAL "Configs")
    set(NAMED_IN_THEM "${PROJECT_SOURCE_DIR}/content/Sprites/Svg/strokes.txt")
  elseif(FOLDER STREQUAL "Video")
    file(GLOB NAMED_IN_THEM CONFIGURE_DEPENDS content/Figures/*/*)
  endif()
  add_custom_command(OUTPUT "${DONE}" DEPENDS ${SOURCES} ${NAMED_IN_THEM} ${WAY_OF_RENDERING}
    COMMAND ${RUN_BUILDER} folder "${ASSETS}/${FOLDER}" ${SOURCES}
    COMMAND ${CMAKE_COMMAND} -E touch "${DONE}"
    COMMENT "Rendering content/${FOLDER}" VERBATIM)
  list(APPEND CONTENT_DONE "${DONE}")
endforeach()
add_custom_command(OUTPUT rendered/bundles.done DEPENDS ${CONTENT_DONE}
  COMMAND ${RUN_BUILDER} bundles "${ASSETS}" ${CONTENT_FOLDERS}
  COMMAND ${CMAKE_COMMAND} -E touch rendered/bundles.done
  COMMENT "Packing the bundles" VERBATIM)
add_custom_target(content ALL DEPENDS rendered/bundles.done)
