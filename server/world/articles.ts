export interface Articles {
  /** HTML, by the key that links name it with. */
  articles: Map<string, string>
}

export function seedArticles(): Articles {
  return {
    articles: new Map([['autumn-care', '<h3>换季护理：先修护，再焕肤</h3><p>换季时皮肤屏障最脆弱。前两周只做补水与修护，等泛红和紧绷感过去，再安排焕肤项目。</p><p>门店可以把这篇文章发给近期到店的客户，并约好两周后的复诊。</p>']]),
  }
}
