interface Place { latitude: number | string, longitude: number | string, name: string, address: string }

/** Leads to a place with the device's own map. */
export function openMap({ latitude, longitude, name, address }: Place) {
  // #ifdef APP-PLUS
  void uni.openLocation({ latitude: Number(latitude), longitude: Number(longitude), name, address })
  // #endif
  // #ifdef H5
  location.href = `geo:${Number(latitude)},${Number(longitude)}?q=${encodeURIComponent(address || name)}`
  // #endif
}
