import { ref } from 'vue'
import { uploadAllForMember } from '@/api/oss'
import { hideLoading, showLoading, type PickedFile } from '@/shell'
import { L } from '@/utils/base'
import { msg, type UploadedFile } from '@/utils/common'

const most = 9

/** The pictures of an article, uploaded as soon as they are picked, and kept in that order. Pictures that fail to upload are left out. */
export const useArticlePictures = () => {
  const imageList = ref<UploadedFile[]>([])
  let underWay = 0
  let arrival = Promise.resolve(true)
  /** Waits for running uploads; false when one of them has failed. */
  const areStored = () => underWay ? arrival : Promise.resolve(true)

  const store = async (files: PickedFile[]) => {
    underWay += files.length
    // This loading notice doesn't block the page: the author can go on writing.
    showLoading()
    const stored = await uploadAllForMember(files, 'goods')
    underWay -= files.length
    hideLoading()
    imageList.value.push(...stored)
    return stored.length === files.length
  }

  const addPictures = async (files: PickedFile[]) => {
    const taken = files.slice(0, Math.max(0, most - imageList.value.length - underWay))
    arrival = Promise.all([areStored(), store(taken)]).then((ends) => ends.every(Boolean))
    if (await arrival && taken.length < files.length) msg(L('最多上传9张图片！'))
  }
  return { imageList, most, addPictures, areStored }
}
