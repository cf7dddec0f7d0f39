import type { WebSocket } from 'ws'

/** An open connection to an app, over which both sides send texts. */
export interface TextSocket {
  send(text: string): void
  onText(receive: (text: string) => void): void
  onClose(end: () => void): void
  close(): void
}

/**
 * Opens a connection over a web socket in the format of SockJS, the app's library: "o" opens the connection,
 * "a" carries texts, and "h" is a heart-beat.
 */
export function openTextSocket(socket: WebSocket): TextSocket {
  const beat = setInterval(() => socket.send('h'), 25_000)
  socket.on('close', () => clearInterval(beat))
  socket.on('error', () => socket.terminate())
  socket.send('o')

  return {
    send: (text) => socket.send(`a${JSON.stringify([text])}`),
    onText: (receive) =>
      socket.on('message', (data) => {
        try {
          JSON.parse(String(data)).forEach(receive)
        } catch {
          socket.close()
        }
      }),
    onClose: (end) => socket.on('close', end),
    close: () => socket.close(),
  }
}
