import type { Socket } from 'socket.io'
import type { Mall } from '../mall'

const roomsOf = (mall: Mall) => mall.io.of('/live/')

/** Everybody who watches a live: `liveRoom(mall, 1).emit('stop_live', { liveId: 1, liveState: 3 })`. */
export const liveRoom = (mall: Mall, liveId: number | string) => roomsOf(mall).to(String(liveId))

interface Viewer { live_id: number, member_id: number, author_name: string }

export const sockets = (mall: Mall) => roomsOf(mall).on('connection', (socket: Socket) => {
  const liveId = String(socket.handshake.query.live_id)
  const tellViewers = () => liveRoom(mall, liveId).emit('get_click_num', { click_num: roomsOf(mall).adapter.rooms.get(liveId)?.size ?? 0 })
  let name = ''
  void socket.join(liveId)
  socket.on('disconnect', tellViewers)
  socket.on('update_user', ({ author_name }: Viewer) => {
    name = author_name
    liveRoom(mall, liveId).emit('get_new_user', { msg: `${name} 来了` })
    tellViewers()
  })
  socket.on('send_msg', ({ msg, clientMsgId }: { msg: string, clientMsgId: string }) => {
    socket.emit('send_msg_success')
    liveRoom(mall, liveId).emit('get_msg', { msg, authorName: name, clientMsgId })
  })
})
