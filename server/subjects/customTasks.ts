/*
 * Lets a boss hand out a task to several staff, shows it, and takes in the participants' reports.
 * One record in world.handedTasks holds the remarks and reports, and each participant has a task
 * of their own in world.tasks that points to it through handed. Being done and earning points
 * therefore belong to the single person, while reports are seen together.
 */
import type { CustomTasksApi } from '../../contract/customTasks'
import { dayText, parseTime, timeText } from '../../src/rules/dates'
import { num, refuse, Reply, type Answers } from '../answers'
import { keep, keepAll, once } from '../once'
import { earn, enteredPoints, evidenceOf, givesPoints } from '../rules/rewards'
import { seesTask } from '../rules/tasks'
import { visibleStaff } from '../rules/visibleStores'
import type { Session } from '../session'
import { nextId } from '../world'

/** A task with what was handed out. */
function find(session: Session, id: unknown) {
  const { world } = session
  const task = world.tasks.filter(seesTask(session)).find(one => one.id === num(id))
  const handed = world.handedTasks.find(one => one.id === task?.handed)
  // A task without a handed-out record is refused just like one that is missing or that the person
  // may not see.
  return task && handed ? { task, handed } : refuse('任务不存在')
}

function day(value: unknown) {
  const date = parseTime(String(value ?? ''))
  return Number.isNaN(date.getTime()) ? refuse('请选择任务时间') : dayText(date)
}

export const customTasks: Answers<CustomTasksApi> = {
  '/api/mch/user/assignEmployeeCustomTask': once(({ task_title, remarks, s_date, e_date, score, user_ids = [] }, session) => {
    const { world, person } = session
    if (!person.is_boss) refuse('没有权限下发任务')
    const title = String(task_title ?? '').trim() || refuse('请填写任务标题')
    const [date, until] = [day(s_date), day(e_date)]
    // Whole days are compared, so a task may end on the day it starts.
    if (until < date) refuse('结束时间不能早于开始时间')
    const points = enteredPoints(score)
    const asked = [...new Set(user_ids.map(Number))]
    const staff = visibleStaff(session).filter(({ id }) => asked.includes(id))
    if (!staff.length) refuse(asked.length ? '所选参与人都已不在门店，请重新选择' : '请选择任务参与人')
    // Without points nobody's right to give them is checked. With points, the first participant to
    // whom the person may not give any stops the whole task, before anything is stored.
    const above = points ? staff.find(one => !givesPoints(person, one)) : undefined
    if (above) refuse(above === person ? '自己参与的任务不能设置元气值' : `没有给${above.nickname}元气值的权限`)

    // The shared record has to exist first, since its id goes into each participant's task below.
    const { id: handed } = keep(session, world.handedTasks, { remarks: String(remarks ?? '') }, () => ({ id: nextId(world.handedTasks), reports: [] }))
    keepAll(session, world.tasks, staff.map(({ id: user_id, mch_id, mch_store_id }) => ({ mch_id, user_id, mch_store_id, handed, date, until, title, score: points })), 'user_id', () => ({
      id: nextId(world.tasks), done: false, task_key: 'custom', log_types: '', hidden: false,
    }))
    // Ids that were asked for but are not among the visible staff are handed back, while the
    // others still get the task: asking for 3, 4 and 9 with 9 not visible creates two tasks and
    // returns 9.
    return { gone: asked.filter(id => !staff.some(one => one.id === id)) }
  }),

  '/api/mch/user/getCustomTaskData': ({ id }, session) => {
    const { world, person } = session
    const { task, handed } = find(session, id)
    const nameOf = (user_id: number) => world.people.find(one => one.id === user_id)?.nickname ?? ''
    // user_arr gathers the people of all tasks with the same handed id, and submit is 1 just for
    // the person whose own task was opened.
    return {
      task_info: {
        task_title: task.title,
        s_date: task.date,
        e_date: task.until ?? task.date,
        score: task.score,
        remarks: handed.remarks,
        user_arr: world.tasks.filter(one => one.handed === handed.id).map(({ user_id }) => ({ user_name: nameOf(user_id) })),
        submit: task.user_id === person.id ? 1 : 0,
      },
      report_list: handed.reports.map(({ user_id, created, content, files }) => ({
        user_name: nameOf(user_id), create_time: timeText(created), content, file_path: files,
      })),
    }
  },

  '/api/mch/user/reportCustomTask': once(({ user_task_id, content, file_path = [] }, session) => {
    const { task, handed } = find(session, user_task_id)
    if (task.user_id !== session.person.id) refuse('只有参与人可以汇报')
    const files = file_path.map(String)
    keep(session, handed.reports, { content: String(content ?? ''), files }, () => ({ user_id: task.user_id, created: new Date() }))
    // A later report is still kept, but stops here, so points are earned with the first one alone.
    if (task.done) return {}
    task.done = true
    return new Reply({}, earn(session.world, session.person, task, { deeds: [`task ${task.id}`], evidence: evidenceOf(files) }))
  }),
}
