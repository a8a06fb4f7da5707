// Disguises for texts. They hide a text from a glance, and are no protection for secrets.
#pragma once

#include <optional>
#include <string>
#include <string_view>

// A scrambler that can be undone. It works on UTF-16, because its output is no text in UTF-8.
class ccCryptogram {
 public:
  static std::u16string EncryptStr(std::u16string_view characters);
  static std::u16string DecryptStr(std::u16string_view ciphertext);
  // The lighter form, with its own way back.
  static std::u16string EncryptStr_fast(std::u16string_view characters);
  static std::u16string DecryptStr_fast(std::u16string_view ciphertext);
};

// DES as hexadecimal digits, for whoever on the other side expects it.
class ccDesCipher {
 public:
  // The first 8 characters of the key count; none when it is shorter.
  static std::optional<std::string> f_EncryptToHex(std::string_view encryptString,
                                                   std::string_view encryptKey);
};
