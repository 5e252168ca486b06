using Gloamcraft.Game;

return CommandLine.Run(args);
