# A first build compiles sources in groups: groups.py. In a further worktree of the same clone ccache
# knows most of them one by one.
if(EXISTS ${CMAKE_SOURCE_DIR}/.git AND NOT IS_DIRECTORY ${CMAKE_SOURCE_DIR}/.git)
  set(COMPILE_GROUPS OFF)
else()
  set(COMPILE_GROUPS ON)
endif()

# Puts groups into the place of the target's sources.
function(group_sources target variable)
  if(NOT COMPILE_GROUPS)
    return()
  endif()
  execute_process(COMMAND python3 cmake/groups.py ${CMAKE_BINARY_DIR}/groups/${target} ${${variable}}
                  WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} OUTPUT_VARIABLE compiled
                  COMMAND_ERROR_IS_FATAL ANY)
  # A change to one of a group takes that apart.
  set(grouped ${${variable}})
  list(REMOVE_ITEM grouped ${compiled})
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${grouped})
  set(${variable} ${compiled} PARENT_SCOPE)
endfunction()
