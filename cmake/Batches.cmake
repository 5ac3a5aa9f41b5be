# The files of a folder are compiled together, at most `most` at once; a new file disturbs only its own folder's batches.
function(compile_by_folder target most)
  get_target_property(sources ${target} SOURCES)
  foreach(source ${sources})
    get_filename_component(folder ${source} DIRECTORY)
    file(RELATIVE_PATH folder ${PROJECT_SOURCE_DIR} ${folder})
    string(MAKE_C_IDENTIFIER ${folder} group)
    math(EXPR count_${group} "${count_${group}} + 1")
    math(EXPR batch "(${count_${group}} - 1) / ${most}")
    set_source_files_properties(${source} PROPERTIES UNITY_GROUP ${group}_${batch})
  endforeach()
  set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
endfunction()

# A precompiled header holds the paths of its clone, and so do CMake's own flags for it: no two clones could share the compiler
# cache. So the flags are ours, and the cache knows the header by a copy of its text (CCACHE_PCH_EXTSUM).
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
# Only the compiler that wrote it can read it, so all is built anew when the system has brought another one.
execute_process(COMMAND ${CMAKE_CXX_COMPILER} --version OUTPUT_VARIABLE compiler)
string(MD5 compiler "${compiler}")
add_compile_definitions(COMPILED_BY=${compiler})
function(precompile_header target header)
  target_precompile_headers(${target} PRIVATE ${header})
  configure_file(${header} CMakeFiles/${target}.dir/cmake_pch.hxx.pch.sum COPYONLY)
endfunction()
