/*
 * Keeps a merchant's customer tags and their groups, and attaches tags to customers. Lookups start
 * from ownTags and ownGroups, so the ids of another merchant count as not found. Tags point to
 * their group by group_id and customers hold a list of tag ids, which is why deleting a group or a
 * tag also has to update the records that refer to it. Additions run under once with made and
 * keep, so a repeated attempt is measured against its own earlier record.
 */
import type { TagsApi } from '../../contract/tags'
import { num, pageOf, refuse, type Answers } from '../answers'
import { keep, made, once } from '../once'
import { customerOf } from '../rules/customers'
import type { Session } from '../session'
import { nextId } from '../world'
import type { Tag, TagGroup } from '../world/tags'

/**
 * Leaves the merchant and the group out of the reply.
 */
const shown = ({ tag_id, tag_name, color }: Tag) => ({ tag_id, tag_name, color })
const ownTags = ({ world, person }: Session) => world.tags.filter(({ mch_id }) => mch_id === person.mch_id)
const ownGroups = ({ world, person }: Session) => world.tagGroups.filter(({ mch_id }) => mch_id === person.mch_id)

/**
 * Searching the own tags instead of world.tags is what keeps other merchants' tags from being
 * edited or deleted.
 */
const tagOf = (session: Session, id: unknown) => ownTags(session).find(({ tag_id }) => tag_id === num(id)) ?? refuse('标签不存在')
const groupOf = (session: Session, id: unknown) => ownGroups(session).find(({ group_id }) => group_id === num(id)) ?? refuse('标签分组不存在')
/** 0 and nothing name no group. */
const groupIdOf = (session: Session, id: unknown) => num(id) && groupOf(session, id).group_id

/**
 * Gives the trimmed name, or refuses a blank one and one that is taken. The comparison is exact,
 * so 'VIP' and 'vip' are two names.
 */
function named(name: unknown, taken: string[]) {
  const text = String(name ?? '').trim() || refuse('请输入标签名称')
  return taken.includes(text) ? refuse('该名称已存在') : text
}

/**
 * Six hex digits after # are stored in capitals, so '#ff00aa' becomes '#FF00AA'; anything else,
 * such as 'red' or '#fff', becomes white.
 */
const colorOf = (color: unknown) => /^#[\dA-F]{6}$/i.test(String(color)) ? String(color).toUpperCase() : '#FFFFFF'

/** Groups with the tags that were searched for; a group that is called so shows all of them. */
function withTags(session: Session, groups: TagGroup[], search: string) {
  return groups.flatMap(({ group_id, group_name, color }) => {
    const tags = ownTags(session).filter(tag => tag.group_id === group_id)
    // With a group 'Skin' that holds 'dry' and 'oily', the search 'dry' yields just that tag and
    // 'Skin' yields both.
    const found = group_name.includes(search) ? tags : tags.filter(({ tag_name }) => tag_name.includes(search))
    // Empty groups are shown while nothing is searched for; during a search a group without a tag
    // to show is dropped, even if its name matches. flatMap removes the empty arrays.
    return found.length || !search ? [{ group_id, group_name, color, tag_list: found.map(shown) }] : []
  })
}

export const tags: Answers<TagsApi> = {
  '/api/mch/user/getTagGroupList': ({ page, limit, search, is_tag_list }, session) => {
    const words = String(search ?? '').trim()
    const groups = ownGroups(session)
    // Without is_tag_list the search words are not applied and the groups come without their tags.
    const found = num(is_tag_list) ? withTags(session, groups, words) : groups.map(({ group_id, group_name, color }) => ({ group_id, group_name, color }))
    return pageOf(found, page, limit, 15)
  },

  '/api/mch/user/getTagList': ({ group_id, page, limit, search }, session) => {
    const words = String(search ?? '').trim()
    // Group 0 lists the tags that have no group.
    const found = ownTags(session).filter(tag => tag.group_id === num(group_id) && tag.tag_name.includes(words))
    return pageOf(found, page, limit, 15).map(shown)
  },

  '/api/mch/user/addTagGroupInfo': once(({ group_name, color }, session) => {
    const { world, person } = session
    const sent = made(session, world.tagGroups)
    // Leaves out the record of an earlier attempt, as its own name would otherwise be refused as
    // taken.
    const others = ownGroups(session).filter(other => other !== sent)
    // nextId is given records with an id field, so group_id is renamed for it. The groups of every
    // merchant count, which keeps a group_id from standing for two merchants' groups.
    keep(session, world.tagGroups, { group_name: named(group_name, others.map(other => other.group_name)), color: colorOf(color) }, () => ({
      group_id: nextId(world.tagGroups.map(({ group_id: id }) => ({ id }))), mch_id: person.mch_id,
    }))
    return {}
  }),

  '/api/mch/user/addTagInfo': once(({ tag_name, color, group_id }, session) => {
    const { world, person } = session
    const sent = made(session, world.tags)
    const others = ownTags(session).filter(other => other !== sent)
    // Worked out in full before keep, so a refused name or group stores nothing.
    const about = { tag_name: named(tag_name, others.map(other => other.tag_name)), color: colorOf(color), group_id: groupIdOf(session, group_id) }
    const { tag_id } = keep(session, world.tags, about, () => ({ tag_id: nextId(world.tags.map(({ tag_id: id }) => ({ id }))), mch_id: person.mch_id }))
    return { tag_id }
  }),

  '/api/mch/user/editTagGroupInfo': ({ group_name, color, group_id }, session) => {
    const group = groupOf(session, group_id)
    // The group itself is left out, so that it can be saved under its present name, for instance
    // to change just the color.
    const others = ownGroups(session).filter(other => other !== group)
    Object.assign(group, { group_name: named(group_name, others.map(other => other.group_name)), color: colorOf(color) })
    return {}
  },

  '/api/mch/user/editTagInfo': ({ tag_name, color, group_id, tag_id }, session) => {
    const tag = tagOf(session, tag_id)
    const others = ownTags(session).filter(other => other !== tag)
    // The arguments are evaluated before Object.assign writes, so a refusal leaves the tag as it
    // was.
    Object.assign(tag, { tag_name: named(tag_name, others.map(other => other.tag_name)), color: colorOf(color), group_id: groupIdOf(session, group_id) })
    return {}
  },

  /** Its tags stay, without a group. */
  '/api/mch/user/delTagGroupInfo': ({ group_id }, session) => {
    const gone = groupOf(session, group_id)
    // Tags must not point to a group that is gone, so they move to group 0.
    for (const tag of session.world.tags) if (tag.group_id === gone.group_id) tag.group_id = 0
    session.world.tagGroups = session.world.tagGroups.filter(group => group !== gone)
    return {}
  },

  '/api/mch/user/delTagInfo': ({ tag_id }, session) => {
    const { world } = session
    const gone = tagOf(session, tag_id)
    world.tags = world.tags.filter(tag => tag !== gone)
    // Takes the id off the customers as well, so that none keeps a tag that no longer exists.
    for (const customer of world.customers) customer.tags = customer.tags.filter(id => id !== gone.tag_id)
    return {}
  },

  '/api/mch/user/getCustomerTag': ({ user_id }, session) => {
    const { tags } = customerOf(session, user_id)
    // Both parts of the reply come from the same filtered list, so they agree and hold no id that
    // is not one of the merchant's tags.
    const info = ownTags(session).filter(({ tag_id }) => tags.includes(tag_id))
    return { info: info.map(({ tag_id, tag_name, color }) => ({ tag_id, name: tag_name, color })), tag_ids: info.map(({ tag_id }) => tag_id) }
  },

  '/api/mch/user/setCustomerTag': ({ user_id, add_tag_ids, del_tag_ids }, session) => {
    const customer = customerOf(session, user_id)
    const gone = (del_tag_ids ?? []).map(id => num(id))
    const known = new Set(ownTags(session).map(({ tag_id }) => tag_id))
    const wanted = [...customer.tags.filter(id => !gone.includes(id)), ...(add_tag_ids ?? []).map(id => num(id))]
    // Tags 1 and 2 with 2 deleted and 1 and 3 added become 1 and 3: the Set drops the second 1.
    // Additions come after the deletions, so an id in both lists stays. Ids that are not the
    // merchant's own are dropped silently.
    customer.tags = [...new Set(wanted)].filter(id => known.has(id))
    return {}
  },
}
