# One library a source folder, with the common rules and a precompiled header.
#
# Headers that many files include are compiled once: common.h for the lower layers, game.h, which
# holds those layers' own headers too, for everything above them.

# ccache reads what went into a compiled header from the .sum file beside it, since the header itself
# differs from one checkout to the next.
function(compiled_header name above)
  if(NOT TARGET ${name}_header)
    set(inputs ${CMAKE_SOURCE_DIR}/cmake/${name}.h)
    foreach(folder ${above})
      file(GLOB_RECURSE found CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${folder}/*.h)
      list(APPEND inputs ${found})
    endforeach()
    set(sum ${CMAKE_BINARY_DIR}/CMakeFiles/${name}_header.dir/cmake_pch.hxx.gch.sum)
    add_custom_command(OUTPUT ${sum} DEPENDS ${inputs} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
                       COMMAND cmake/header_sum.sh ${CMAKE_CXX_COMPILER} cmake/${name}.h ${sum}
                       VERBATIM)
    add_custom_target(${name}_header_sum DEPENDS ${sum})

    add_library(${name}_header OBJECT ${CMAKE_SOURCE_DIR}/cmake/common.cpp)
    target_link_libraries(${name}_header PRIVATE rules)
    target_compile_options(${name}_header PRIVATE -fpch-preprocess)
    target_precompile_headers(${name}_header PRIVATE ${CMAKE_SOURCE_DIR}/cmake/${name}.h)
    if(name STREQUAL game)
      compile_pages_fast(game_header)
    endif()
    add_dependencies(${name}_header ${name}_header_sum)
    if(CCACHE)
      # Headers with other comments alone give another compiled header, too: it knows them by their sums.
      set_target_properties(${name}_header PROPERTIES CXX_COMPILER_LAUNCHER
        "${CMAKE_COMMAND};-E;env;CCACHE_EXTRAFILES=${sum};${CMAKE_CXX_COMPILER_LAUNCHER}")
    endif()
  endif()
endfunction()

# What waits for players gains nothing from the last optimisations, which take a sixth of a first
# build; the layers below have them.
function(compile_pages_fast target)
  target_compile_options(${target} PRIVATE $<$<CONFIG:Release>:-O1>)
endfunction()

function(use_common_header target)
  compiled_header(common "")
  target_compile_options(${target} PRIVATE -fpch-preprocess)
  target_precompile_headers(${target} REUSE_FROM common_header)
endfunction()

function(use_game_header target)
  compiled_header(game "engine;framework;net;tables")
  target_compile_options(${target} PRIVATE -fpch-preprocess)
  compile_pages_fast(${target})
  target_precompile_headers(${target} REUSE_FROM game_header)
endfunction()

# The library of a source folder, or of those that FOLDERS names.
function(folder name)
  cmake_parse_arguments(ARG "" "" "FOLDERS;SEES" ${ARGN})
  if(NOT ARG_FOLDERS)
    set(ARG_FOLDERS ${name})
  endif()
  list(TRANSFORM ARG_FOLDERS REPLACE "(.+)" "${CMAKE_SOURCE_DIR}/src/\\1/*.cpp")
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${ARG_FOLDERS})
  group_sources(${name} sources)
  add_library(${name} STATIC ${sources})
  target_link_libraries(${name} PUBLIC rules ${ARG_SEES})
  if(name STREQUAL game)
    use_game_header(${name})
  else()
    use_common_header(${name})
  endif()
endfunction()
