/*
 * Enters the friend, chat and task components in the caller's registry, each under a string that
 * must stay as templates spell it when a class is renamed.
 */
#include "social/types.h"

#include "engine/scene/component_type.h"
#include "social/chat/chat_manage.h"
#include "social/friends/add_friend_page.h"
#include "social/friends/friend_page.h"
#include "social/friends/recommend_friend_page.h"
#include "social/tasks/task_page.h"

void registerSocialTypes(engine::ComponentTypes& types) {
  types.add<AddFriendPage>("AddFriendPage");
  types.add<ChatManage>("ChatManage");
  types.add<FriendPage>("FriendPage");
  types.add<RecommendFriendPage>("RecommendFriendPage");
  types.add<TaskPage>("TaskPage");
}
