// Components that events can be sent to directly, and that can be paused.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/component.h"
#include "framework/events/event_dispatcher.h"

// Base of the framework's components and of every page. Paused until it is resumed.
class FLEventDispatcherMono : public Component {
 public:
  // Gives it its id and the name of its object.
  virtual void f_Create();
  virtual bool IsPaused() const { return isPaused_; }
  virtual void OnPauseGame(const Arg& /*data*/ = {}) { isPaused_ = true; }
  virtual void OnResumeGame(const Arg& /*data*/ = {}) { isPaused_ = false; }

  int m_iMonoId() const { return m_iMonoId_; }
  const std::string& m_strMonoName() const { return m_strMonoName_; }
  void m_strMonoName(std::string name) { m_strMonoName_ = std::move(name); }

  void AddEventListener(std::string eventType, ccCallback handler) {
    dispatcher_.AddEventListener(std::move(eventType), std::move(handler));
  }
  void RemoveEventListener(std::string eventType, ccCallback handler) {
    dispatcher_.RemoveEventListener(std::move(eventType), std::move(handler));
  }
  bool DispatchEvent(std::string_view eventType, const Arg& oData = {}) {
    return dispatcher_.DispatchEvent(eventType, oData);
  }

 private:
  FLEventDispatcher dispatcher_;
  int m_iMonoId_ = 0;
  std::string m_strMonoName_;
  bool isPaused_ = true;
};

struct ConstCode {
  static constexpr int INVALID = -1, FAIL = 0, SUCESS = 1;
  static constexpr float BUILD_Y = 1.0F, MONSTER_Y = 1.2F;  // heights at which units stand
};

// Base of what stands on a battlefield.
class MonoPauseRun : public FLEventDispatcherMono {
 public:
  enum class Child { None = 0, Build = 1, Role = 2 };
  void f_SetChildIsBuild() { child_ = Child::Build; }
  void f_SetChildIsRole() { child_ = Child::Role; }
  Child f_GetChindType() const { return child_; }

  virtual int f_LostBlood(MonoPauseRun& /*from*/, int /*iNum*/, int /*iAttackType*/, int /*iTemp1*/,
                          int /*iTemp2*/) {
    return ConstCode::SUCESS;
  }
  virtual void f_CustomUpdate() {}

 private:
  Child child_ = Child::None;
};

class ccMessage {
 public:
  // Dispatches the event to the components of an object, and of all below it; the object is the
  // argument. False without a name or an object.
  static bool SendMessage(const Handle<Node>& target, std::string_view functionName,
                          bool includeChildren);
};
