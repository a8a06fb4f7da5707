// Records, request bodies and packets as bytes.
#include <stdexcept>

#include <gtest/gtest.h>

#include "net/codec/fixed_text.h"
#include "net/codec/packet.h"
#include "net/codec/record_text.h"
#include "net/codec/small_ints.h"
#include "net/codec/socket_buf.h"

namespace {

struct Stop {
  uint8_t kind = 0;
  int64_t owner = 0;
  FIELDS(kind, owner)
};

// Every kind of field, with padding in memory that the wire does not have.
struct Journey {
  int16_t day = 0;
  FixedText<7> name{};
  std::array<Stop, 2> stops{};
  float speed = 0;
  std::array<uint8_t, 3> flags{};
  uint64_t token = 0;
  FIELDS(day, name, stops, speed, flags, token)
};
// 42 bytes. A Stop takes 9 of them, though alignment commonly makes it 16 in memory.
static_assert(wireSize<Journey> == 2 + 7 + 2 * 9 + 4 + 3 + 8);

struct Name {
  FixedText<4> text;
  FIELDS(text)
};

struct Step {
  int16_t time = 0;
  Bint x{}, y{};
  mBint magic{};
  FIELDS(time, x, y, magic)
};
// Two bytes of time and one each for x, y and magic.
static_assert(wireSize<Step> == 5);

Bytes bytes(std::initializer_list<int> values) {
  return Bytes(values.begin(), values.end());
}

TEST(Codec, LaysFieldsBackToBackInLittleEndian) {
  const Journey journey{.day = -2,
                        .name = "abc",
                        .stops = {{{1, 0x0102030405060708}, {2, -1}}},
                        .speed = 1,
                        .flags = {7, 8, 9},
                        .token = 0xFF00000000000001};
  // Low bytes come first: -2 is FE FF, and the float 1, which is 0x3F800000, is 00 00 80 3F.
  const Bytes wire = StructCodec::RecordToBytes(journey);
  EXPECT_EQ(wire, bytes({0xFE, 0xFF,                                       // day
                         'a',  'b',  'c',  0,    0,   0,   0,              // name
                         1,    8,    7,    6,    5,   4,   3,   2,   1,    // first stop
                         2,    255,  255,  255,  255, 255, 255, 255, 255,  // second stop
                         0,    0,    0x80, 0x3F, 7,   8,   9,              // speed, flags
                         1,    0,    0,    0,    0,   0,   0,   0xFF}));   // token
  // Read back and written again, the record must give the same bytes, so no field is lost in
  // either direction.
  const auto back = StructCodec::BytesToRecord<Journey>(wire);
  ASSERT_TRUE(back);
  EXPECT_EQ(StructCodec::RecordToBytes(*back), wire);
  EXPECT_EQ(printRecord(*back),
            "{day=-2 name=\"abc\" stops=[{kind=1 owner=72623859790382856} {kind=2 owner=-1}] "
            "speed=1.000000 flags=[7 8 9] token=18374686479671623681}");
}

TEST(Codec, ReadsNoRecordThatIsCutOff) {
  // 19 bytes, two stops and one byte over. From 10 on there are 9 left, just enough; from 11 on
  // only 8; and 20 lies beyond the end.
  const Bytes wire(2 * wireSize<Stop> + 1, 5);
  EXPECT_TRUE(StructCodec::BytesToRecordAt<Stop>(wire, wireSize<Stop> + 1));
  EXPECT_FALSE(StructCodec::BytesToRecordAt<Stop>(wire, wireSize<Stop> + 2));
  EXPECT_FALSE(StructCodec::BytesToRecordAt<Stop>(wire, wire.size() + 1));
  // The list is longer than the data on purpose: it must shrink from 9 to the 2 whole records, and
  // the odd byte is dropped.
  std::vector<Stop> stops(9);
  StructCodec::BytesToRecords(wire, stops);
  EXPECT_EQ(stops.size(), 2u);
}

TEST(Codec, CutsTextsAtWholeCharacters) {
  const std::string ten = "一二三四五六七八九十";
  // These characters take 3 bytes each in UTF-8, so all ten would need 30.
  const FixedText<28> nine = ten;  // 27 bytes and the closing zero
  EXPECT_EQ(nine, ten.substr(0, 27));
  EXPECT_EQ(FixedText<4>("abcdef"), "abc");

  // f_Add returns the length of the whole body so far. Unlike FixedText it keeps no room for a
  // closing zero: "abcdef" in 5 bytes leaves five letters, while a shorter text is filled up with
  // zeros.
  CreateSocketBuf body;
  EXPECT_EQ(body.f_Add("一二", 5), 5);  // the second character does not fit
  EXPECT_EQ(body.f_Add("abcdef", 5), 10);
  EXPECT_EQ(body.f_Add("ab", 3), 13);
  EXPECT_EQ(body.f_GetBuf(), bytes({0xE4, 0xB8, 0x80, 0, 0, 'a', 'b', 'c', 'd', 'e', 'a', 'b', 0}));
}

// A full field has no closing zero, so reading must stop at its size, here before the 'e'. In a
// field with a zero, what follows the zero is ignored.
TEST(Codec, ReadsATextThatFillsItsField) {
  EXPECT_EQ(StructCodec::BytesToRecord<Name>(bytes({'a', 'b', 'c', 'd', 'e'}))->text, "abcd");
  EXPECT_EQ(StructCodec::BytesToRecord<Name>(bytes({'a', 0, 'c', 'd'}))->text, "a");
}

TEST(RequestBody, AppendsFieldsInOrder) {
  CreateSocketBuf inner;
  inner.f_Add(uint8_t{9});
  CreateSocketBuf body;
  EXPECT_EQ(body.f_Add(1), 4);
  EXPECT_EQ(body.f_Add(int16_t{-2}), 6);
  EXPECT_EQ(body.f_Add(Stop{3, 4}), 15);
  EXPECT_EQ(body.f_Add(inner), 16);
  // The text is led by its length in four bytes: 16 + 4 + 3 = 23.
  EXPECT_EQ(body.f_AddEndString("你"), 23);
  EXPECT_EQ(body.f_GetBuf(), bytes({1, 0, 0, 0, 0xFE, 0xFF, 3, 4, 0,    0,    0,   0,
                                    0, 0, 0, 9, 3,    0,    0, 0, 0xE4, 0xBD, 0xA0}));
  // Overwrites four bytes in place. 19 is the last position that fits into 23 bytes; 20 would need
  // 24, and is refused like a negative one.
  EXPECT_EQ(body.f_Update(19, 7), 23);
  EXPECT_EQ(body.f_GetBuf().back(), 0);
  EXPECT_EQ(body.f_Update(20, 7), -909);
  EXPECT_EQ(body.f_Update(-1, 7), -909);
}

TEST(ReadBuf, StopsAtTheValidLength) {
  const Bytes data = bytes({0x41, 0x42, 0x43, 1, 0, 0, 0, 99});
  ReadBuf reader;
  // Only 7 of the 8 bytes are valid, so the 99 must never be seen. The string takes 3 and the
  // number 4, which uses them up.
  reader.f_Save(data, 7);
  EXPECT_EQ(reader.f_ReadString(3), "41-42-43");
  EXPECT_EQ(reader.f_ReadInt(), 1);
  EXPECT_THROW(reader.f_ReadByte(), std::out_of_range);
  EXPECT_FALSE(reader.f_ReadBuf(1));
  EXPECT_FALSE(reader.f_ReadBuf(-1));
  EXPECT_EQ(reader.f_ReadBufToEnd(), Bytes());

  EXPECT_FALSE(reader.f_ReadObj<Stop>());  // moves on past the end
  EXPECT_THROW(reader.f_ReadBufToEnd(), std::out_of_range);

  EXPECT_THROW(reader.f_Save(data, 9), std::length_error);
}

TEST(Packet, CarriesItsLengthTwice) {
  const PacketHead head = StructCodec::MakeHead(0x10000 + 10002, 6, 8);
  // Both lengths leave out the first two bytes: 19 - 2 = 17. Of the command only the low 16 bits
  // remain, so 0x12712 travels as 12 27 00 00.
  EXPECT_EQ(StructCodec::PackHeadAndBody(head, bytes({5})),
            bytes({17, 0, 8, 0, 0, 0, 17, 0, 0, 0, 6, 0, 0, 0, 0x12, 0x27, 0, 0, 5}));
  EXPECT_EQ(StructCodec::PackHeadAndBody(head, Bytes(PacketConst::MAXBODYLEN)).size(), 65535u);
  // One byte more than the limit gives no packet at all, rather than one with a wrong length.
  EXPECT_TRUE(StructCodec::PackHeadAndBody(head, Bytes(PacketConst::MAXBODYLEN + 1)).empty());
}

// A hundred steps of a walk, masked and packed, as small as they get.
TEST(SmallInts, TravelInOneByte) {
  constexpr int32_t kKey = 0x12345678;

  CreateSocketBuf body;
  for (int i = 0; i < 100; ++i) {
    Step step{.time = static_cast<int16_t>(99 + i)};
    step.x.f_Save(30);
    step.y.f_Save(255);
    step.magic.f_SaveInt1(6);
    step.magic.f_SaveInt2(10);
    // 106 is 0x6A: 6 in the upper four bits and 10 in the lower ones. That is why 16 is refused
    // below.
    EXPECT_EQ(step.magic.f_GetByte(), 106);
    body.f_Add(step);
  }
  // Unpacking needs the same key as packing.
  const Bytes packed = CreateSocketBuf::f_EnZip(body.f_GetBuf(), kKey);
  const Bytes unpacked = CreateSocketBuf::f_DeUnZip(packed, kKey);
  ReadBuf reader;
  reader.f_Save(unpacked, static_cast<int>(unpacked.size()));
  for (int i = 0; i < 100; ++i) {
    const auto step = reader.f_ReadObj<Step>();
    ASSERT_TRUE(step);
    EXPECT_EQ(step->time, 99 + i);
    EXPECT_EQ(step->x.f_GetInt(), 30);
    EXPECT_EQ(step->y.f_GetInt(), 255);
    EXPECT_EQ(step->magic.f_GetInt1(), 6);
    EXPECT_EQ(step->magic.f_GetInt2(), 10);
  }

  Bint small;
  // What does not fit into a byte is refused, not wrapped round to 0 or 255.
  EXPECT_THROW(small.f_Save(256), std::out_of_range);
  EXPECT_THROW(small.f_Save(-1), std::out_of_range);
  mBint half;
  EXPECT_THROW(half.f_SaveInt2(16), std::out_of_range);
}

}  // namespace
