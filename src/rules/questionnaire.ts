/** How far somebody is through a form, from 0 to 100. */
export function progressOf(nowIndex: number, questions: number) {
  return questions ? nowIndex / questions * 100 : 0
}

/** What a form says to somebody at a question; at its end there may be two lines. */
export function encouragements(nowIndex: number, questions: number) {
  const at = nowIndex + 1
  const left = questions - nowIndex
  const lines: [boolean, string][] = [
    [at <= 1, '准备好了吗！我们开始吧'],
    [at >= 2 && at <= 9, '开始我们的神奇之旅吧！'],
    [at >= 10 && at <= 19, `我们还有${left}道题喔，你做的很棒！！`],
    [at >= 20 && at <= 29, `还有${left}道题喔，我们要加油哟！！`],
    [at >= 30 && at <= 39, '你真的太厉害了！！'],
    [at >= 40 && at <= 42, `最后${left}道了，继续加油吧！`],
    [at >= 45 && left + 1 < 10 && left !== 0, `最后${left}道了！！终点就在前方~~`],
    [left === 0, '你已经完成所有答题，你真棒！'],
  ]
  return lines.filter(([shown]) => shown).map(([, text]) => text)
}
