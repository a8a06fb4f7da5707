// Lists that the server gives page by page: rankings of all kinds.
#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "net/conn/base_socket.h"

struct PageRule {
  // Whether what came at the first time is still good at the second; both are the server's.
  using Freshness = std::function<bool(int, int)>;
  static Freshness forSeconds(int seconds);
  static Freshness forThisHour();
  static Freshness forToday();

  Freshness isFresh;
  int rows = 10;                // of a full page; a shorter one is the last
  int pages = 5;                // at most
  bool lastsWhileRead = false;  // it begins anew only when it is opened again
};

// What all of them have in common.
class PagedListBase : public Tracked {
 public:
  using Ask = std::function<void(int page, SocketCallbackDT answer)>;  // pages count from 0
  // The server's result, and whether the list has begun anew since it was last asked for.
  using Answer = Callback<int, bool>;

  PagedListBase(PageRule rule, Ask ask) : rule_(std::move(rule)), ask_(std::move(ask)) {}

  // The list as it is, or its first page when there is none yet, or only an old one.
  void f_First(Answer answer) { load(std::move(answer), pages_ == 0, isOld()); }
  // One page more. Everybody who asks while one is on its way hears the same answer.
  void f_Next(Answer answer) { load(std::move(answer), f_HasMore(), isOver()); }
  // It is not good any more, whatever its age.
  void f_Forget() { begunAt_ = 0; }
  // Whether a next page would be asked for.
  bool f_HasMore() const;

 protected:
  virtual int count() const = 0;
  virtual void cut(int rows) = 0;  // keeps only the first

 private:
  bool isOld() const;
  bool isOver() const;  // also for who reads it
  void load(Answer answer, bool isMissing, bool beginsAnew);
  void onLoaded(const Arg& result);
  void onFailed(const Arg& result);
  void tell(const Arg& result);

  PageRule rule_;
  Ask ask_;
  int begunAt_ = 0;  // server time; 0 = not yet
  int pages_ = 0;    // that came
  bool isNew_ = false;
  std::vector<Answer> waiting_;
};

// The pool fills it with what the server sends before its result:
//
//   PagedList<ArenaRankDT> ranks_{{.isFresh = PageRule::forSeconds(100)},
//                                 [](int page, SocketCallbackDT answer) {
//                                   game().f_Ask(SocketCommand::CS_ArenaRankList, answer, page);
//                                 }};
//   void ArenaPool::onRank(const ArenaRank& message) { ranks_.f_Add(...); }
//
// ui/lists/paged_view.h shows it.
template <class Record>
class PagedList : public PagedListBase {
 public:
  using Ref = std::shared_ptr<Record>;
  using PagedListBase::PagedListBase;

  const std::vector<Ref>& f_GetAll() const { return rows_; }
  void f_Add(Ref row) { rows_.push_back(std::move(row)); }
  // Pages that come later stand behind them all the same.
  template <class Less>
  void f_Sort(Less less) {
    std::ranges::stable_sort(rows_, less);
  }

 protected:
  int count() const override { return static_cast<int>(rows_.size()); }
  void cut(int rows) override {
    if (rows < count()) rows_.resize(rows);
  }

 private:
  std::vector<Ref> rows_;
};
