/** What tags and their groups can be coloured with; the first one is the default. */
export const colorArr = [
  '#FFFFFF', '#DC143C', '#A0522D', '#F4A460', '#F5DEB3', '#3CB371', '#20B2AA', '#7FFFD4', '#00BFFF',
  '#4682B4', '#00FFFF', '#FFBBFF', '#EE799F', '#E066FF', '#BA55D3', '#8C8C8C', '#404040',
]
