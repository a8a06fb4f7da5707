/*
 * Reads XML template texts into plain element trees and keeps one tree per resource path. A lookup
 * goes to the map of roots first and then to the folders in the order given; a file found there
 * takes the same parsing step as text handed in from outside. That step copies tags, attributes
 * and line numbers, so the pugixml document can go when parsing ends. Problems go to the log and
 * to a list of faults.
 */
#include "engine/scene/template.h"

#include <algorithm>
#include <filesystem>
#include <pugixml.hpp>

#include "engine/core/log.h"
#include "engine/service/files.h"

namespace engine {

namespace {

int lineOf(std::string_view text, std::ptrdiff_t offset) {
  const auto end = text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, std::ssize(text));
  return 1 + static_cast<int>(std::count(text.begin(), end, '\n'));
}

TemplateElement readElement(const pugi::xml_node& node, std::string_view text) {
  TemplateElement element;
  element.tag = node.name();
  element.line = lineOf(text, node.offset_debug());
  for (const pugi::xml_attribute& attribute : node.attributes())
    element.attributes.emplace_back(attribute.name(), attribute.value());
  for (const pugi::xml_node& child : node.children())
    if (child.type() == pugi::node_element) element.children.push_back(readElement(child, text));
  return element;
}

}  // namespace

const std::string* TemplateElement::attribute(std::string_view name) const {
  const auto found =
      std::ranges::find(attributes, name, &std::pair<std::string, std::string>::first);
  return found == attributes.end() ? nullptr : &found->second;
}

Templates::Templates(std::vector<std::string> folders) : folders_(std::move(folders)) {}

Templates::~Templates() = default;

bool Templates::has(std::string_view path) const {
  // A null entry is a text that failed to parse; the answer is then no, even if a folder holds
  // such a file.
  if (const auto found = roots_.find(path); found != roots_.end()) return found->second != nullptr;
  return std::ranges::any_of(folders_, [&](const std::string& folder) {
    return std::filesystem::exists(folder + "/" + std::string(path) + ".xml");
  });
}

std::vector<std::string> Templates::all() const {
  std::vector<std::string> paths;
  for (const std::string& folder : folders_) {
    if (!std::filesystem::is_directory(folder)) continue;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
      if (file.path().extension() == ".xml")
        paths.push_back(file.path().lexically_relative(folder).replace_extension().string());
  }
  std::ranges::sort(paths);
  return paths;
}

const TemplateElement* Templates::load(std::string_view path) {
  const auto found = roots_.find(path);
  // Null here means that the text failed before; its fault is not reported a second time.
  if (found != roots_.end()) return found->second.get();
  for (const std::string& folder : folders_) {
    const auto text = files::readText(folder + "/" + std::string(path) + ".xml");
    if (!text) continue;
    add(std::string(path), *text);
    return roots_[std::string(path)].get();
  }
  fault(path, 0, "没有这个模板");
  return nullptr;
}

void Templates::add(std::string path, std::string_view text) {
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
  // The entry is emptied before the result is known, so a failed text leaves null behind. Pointers
  // that load gave out for this path end here; those for other paths stay valid.
  std::unique_ptr<TemplateElement>& root = roots_[path];
  root = nullptr;
  if (result && document.document_element())
    root = std::make_unique<TemplateElement>(readElement(document.document_element(), text));
  else
    fault(path, lineOf(text, result.offset), result.description());
}

void Templates::fault(std::string_view path, int line, std::string what) {
  logError("模板 " + std::string(path) + ":" + std::to_string(line) + " " + what);
  faults_.push_back({std::string(path), line, std::move(what)});
}

}  // namespace engine
