import { reactive } from 'vue'

/** What pages hand to one another while the app runs. What must outlive the run is in `stored`. */
export const store = reactive({
  access_id: '',
  data_height: 0,
  url: '',
  h5_url: '',
  endurl: '',
  shop_id: '' as number | string,
})
