Console.WriteLine("Gloamcraft");
