import { ref } from 'vue'
import { uploadForMember } from '@/api/oss'
import { hideLoading, showLoading, type PickedFile } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg, type UploadedFile } from '@/utils/common'

const most = 9

/** The pictures of an article, stored as soon as they are picked, and kept in that order. What can't be stored is left out. */
export const useArticlePictures = () => {
  const imageList = ref<UploadedFile[]>([])
  let underWay = 0

  const addPictures = async (files: PickedFile[]) => {
    const taken = files.slice(0, Math.max(0, most - imageList.value.length - underWay))
    underWay += taken.length
    // The author may write on meanwhile.
    showLoading()
    const answers = await Promise.all(taken.map(({ path }) => uploadForMember(path, 'goods')))
    underWay -= taken.length
    hideLoading()
    imageList.value.push(...answers.flatMap(({ state, data }) => state === 200 && data ? data : []))
    if (taken.length < files.length) msg(L('最多上传9张图片！'))
  }
  return { imageList, most, addPictures }
}
