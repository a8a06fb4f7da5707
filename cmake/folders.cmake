# One library a source folder, with the common rules and one shared precompiled header.

function(use_common_header target)
  target_compile_options(${target} PRIVATE -fpch-preprocess)
  if(NOT TARGET common_header)
    add_library(common_header OBJECT ${CMAKE_SOURCE_DIR}/cmake/common.cpp)
    target_link_libraries(common_header PRIVATE rules)
    target_compile_options(common_header PRIVATE -fpch-preprocess)
    target_precompile_headers(common_header PRIVATE ${CMAKE_SOURCE_DIR}/cmake/common.h)
    # What ccache reads instead of the compiled header itself.
    file(SHA256 ${CMAKE_SOURCE_DIR}/cmake/common.h sum)
    file(WRITE ${CMAKE_BINARY_DIR}/CMakeFiles/common_header.dir/cmake_pch.hxx.gch.sum
         "${sum} ${CMAKE_CXX_COMPILER_VERSION} ${CMAKE_BUILD_TYPE} ${SANITIZE}\n")
  endif()
  target_precompile_headers(${target} REUSE_FROM common_header)
endfunction()

# A library of these sources; without any it offers its headers only.
function(source_library name sources sees)
  if(NOT sources)
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE rules ${sees})
    return()
  endif()
  add_library(${name} STATIC ${sources})
  target_link_libraries(${name} PUBLIC rules ${sees})
  use_common_header(${name})
endfunction()

function(folder name)
  cmake_parse_arguments(ARG "" "" "SEES" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${name}/*.cpp)
  source_library(${name} "${sources}" "${ARG_SEES}")
endfunction()

function(game_layer name)
  cmake_parse_arguments(ARG "" "" "FOLDERS;SEES" ${ARGN})
  set(sources)
  foreach(folder ${ARG_FOLDERS})
    file(GLOB_RECURSE found CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${folder}/*.cpp)
    list(APPEND sources ${found})
  endforeach()
  source_library(${name} "${sources}" "${ARG_SEES}")
endfunction()
