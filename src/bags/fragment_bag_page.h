// Bags with fragments: so many of a kind make one thing, and the places are shown where there are
// more of them.
#pragma once

#include "bags/bag_page.h"
#include "playerdata/award.h"

class FragmentBagPage : public BagPage {
 protected:
  struct Fragments {
    ResourceCommonDT held = {};  // all that the player has of a kind
    int need = 0;                // for one thing
    ResourceCommonDT thing = {};
    int title = 0;  // text of the window that asks how many to make
  };

  // Fills an UI/Bags/FragmentRow.
  void f_SetFragments(Node& row, const Fragments& fragments);
  virtual void f_Synthesis(int fragmentId, int things, SocketCallbackDT callbacks) = 0;

 private:
  void f_FindMore(EM_ResourceType type, int id);
  void f_Compose(const Fragments& fragments);
  void f_Send(const Fragments& fragments, int things);
};
