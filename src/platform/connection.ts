/** Calls `back` when the connection is there again. A phone says so, too, when it goes from one network to another. */
export function onConnected(back: () => void) {
  // #ifdef H5
  // the framework only hears here of another kind of network
  addEventListener('online', back)
  // #endif
  // #ifndef H5
  uni.onNetworkStatusChange(({ isConnected }) => isConnected && back())
  // #endif
}
