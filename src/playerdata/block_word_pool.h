// Words that nobody should read in names, chat lines and notices.
#pragma once

#include <string>
#include <vector>

class BlockWordPool {
 public:
  void f_Init();
  // True when the text is clean. Otherwise "****" stands in it now for each listed word.
  bool f_CheckValidity(std::string& text) const;

 private:
  std::vector<std::string> words_;  // in the order in which they are masked
};
