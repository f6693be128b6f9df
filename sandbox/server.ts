import { Hono } from 'hono'

export const server = new Hono()
