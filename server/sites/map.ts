import { Hono } from 'hono'

/** Homes around the stores. */
const PLACES = [
  ['湖畔花园', '120.236120,30.341580'], ['湖畔云庭', '120.241877,30.338902'], ['滨江华苑', '120.268455,30.371066'], ['滨江凤起时代', '120.273140,30.366218'],
  ['城西银泰公寓', '120.282011,30.379540'], ['翠苑三区', '120.258702,30.362415'], ['文鼎苑', '120.251338,30.355107'], ['西溪风情', '120.229604,30.347251'],
  ['春江花月', '120.276950,30.374803'], ['桂花城', '120.262418,30.349976'], ['金色海岸', '120.287334,30.370159'], ['南岸花城', '120.270566,30.358620'],
]

/** The map service of the app: it finds homes by their name, whatever city stands before it. */
export function map() {
  return new Hono().get('/places', (context) => {
    const words = (context.req.query('keywords') ?? '').replace(/^.*市|^杭州/, '').trim()
    const found = PLACES.filter(([name]) => name.includes(words) || words.includes(name))
    return context.json({ pois: found.map(([name, location]) => ({ name, location })) })
  })
}
